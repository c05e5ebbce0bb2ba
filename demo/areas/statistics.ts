import type { Endpoints } from '../answer'

export const endpoints: Endpoints = {
  'ANY v3/statistics/front/member/behavior/save': () => undefined,
}
