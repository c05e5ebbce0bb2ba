import { refuse, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import { decorations, openScreen, storeOpenScreen } from '../seed/decoration'
import { promoterHome, promoterOpenScreen } from '../seed/promoterHome'

/** Welcome popups of the home pages. A setting named `…_open_screen` switches each popup on. */
const greetings: Record<string, object[]> = { home: openScreen, spreader: promoterOpenScreen }

/** A page that the mall's staff or a store has designed, in the server's format. Its blocks and its welcome popup are JSON texts. */
const page = (mall: Mall, name: string) => {
  const found = name === 'spreader' ? { name: '', blocks: promoterHome(mall) } : decorations(mall)[name]
  if (!found) return undefined
  const greeting = mall.settings[`${name}_open_screen`] === '1' ? greetings[name] : storeOpenScreen[name]
  return { data: found.blocks.length ? JSON.stringify(found.blocks) : '', name: found.name, showTip: greeting ? JSON.stringify(greeting) : null }
}

/** Names of the home pages that have a draft, by the `homeId` in the request. */
const drafts: Record<string, string> = { 1: 'home', 2: 'o2o_home' }
const draft = (mall: Mall, name = '') => {
  const found = page(mall, name)
  const { data } = JSON.parse(mall.settings.bottom_bar_change_color!)
  return found && { ...found, bottomBar: JSON.stringify({ data: data.slice(0, 4) }), styleColor: mall.settings.mobile_spell_mall_style }
}

export const endpoints: Endpoints = {
  'GET v3/system/front/deco/index': ({ mall, data }) => (data.homeId ? draft(mall, drafts[data.homeId]) : page(mall, data.type || 'home')) ?? {},
  'GET v3/system/front/decoTemplate/detail': ({ mall, data }) => draft(mall, `topic ${data.templateId}`) ?? refuse('模板不存在'),
  'GET v3/system/front/deco/storeIndex': ({ mall, data }) => page(mall, `store ${data.storeId}`) ?? { data: '', showTip: null },
  'GET v3/system/front/deco/special': ({ mall, data }) => page(mall, `${data.type} ${data.decoId}`) ?? null,
}
