import type { Endpoints } from '../answer'
import { cityList, regions } from '../seed/regions'

export const endpoints: Endpoints = {
  'GET v3/system/common/regionList': () => regions,
  'GET v3/system/front/region/cityList': cityList,
}
