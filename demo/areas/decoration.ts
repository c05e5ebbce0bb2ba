import type { Endpoints } from '../answer'
import type { Mall } from '../mall'
import { decorations, openScreen, storeOpenScreen } from '../seed/decoration'

/** The office sends its pages as texts; an undecorated one is an empty record. */
const page = (mall: Mall, name: string) => {
  const found = decorations(mall)[name]
  if (!found) return undefined
  const greeting = name === 'home' && mall.settings.home_open_screen === '1' ? openScreen : storeOpenScreen[name]
  return { data: found.blocks.length ? JSON.stringify(found.blocks) : '', name: found.name, showTip: greeting ? JSON.stringify(greeting) : null }
}

export const endpoints: Endpoints = {
  'GET v3/system/front/deco/index': ({ mall, data }) => page(mall, data.type || 'home') ?? {},
  'GET v3/system/front/deco/storeIndex': ({ mall, data }) => page(mall, `store ${data.storeId}`) ?? { data: '', showTip: null },
  'GET v3/system/front/deco/special': ({ mall, data }) => page(mall, `${data.type} ${data.decoId}`) ?? null,
}
