import { refuse } from './answer'
import { areas } from './areas'
import type { Mall } from './mall'

/**
 * The other side of the demo: what sellers, riders, banks and time do. A test calls `demo.act('ship', { orderSn })`,
 * a person uses the page "/demo".
 */
export type Actions = Record<string, {
  label: string
  /** The fields that it takes, each with an example or its usual value. */
  fields?: Record<string, string>
  /** Gives what there is to say about it. */
  run: (mall: Mall, fields: Record<string, string>) => unknown
}>

export const allActions = (): Actions => Object.assign({}, ...areas.map(({ actions }) => actions))

export const act = (mall: Mall, name: string, fields: Record<string, string> = {}) => {
  const action = allActions()[name] ?? refuse(`没有「${name}」这个动作`)
  return action.run(mall, { ...action.fields, ...fields })
}
