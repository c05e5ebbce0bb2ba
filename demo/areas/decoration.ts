import type { Endpoints } from '../answer'
import type { Mall } from '../mall'
import { decorations, openScreen } from '../seed/decoration'

/** The office sends its pages as texts; an undecorated one is an empty record. */
const page = (mall: Mall, name: string) => {
  const found = decorations(mall)[name]
  if (!found) return undefined
  const isGreeted = name === 'home' && mall.settings.home_open_screen === '1'
  return { data: found.blocks.length ? JSON.stringify(found.blocks) : '', name: found.name, showTip: isGreeted ? JSON.stringify(openScreen) : null }
}

export const endpoints: Endpoints = {
  'GET v3/system/front/deco/index': ({ mall, data }) => page(mall, data.type || 'home') ?? {},
  'GET v3/system/front/deco/special': ({ mall, data }) => page(mall, `${data.type} ${data.decoId}`) ?? null,
}
