import config from '@/config'
import { lang_en } from '@/static/language/en'

const packs: Record<string, Readonly<Record<string, string>>> = { en: lang_en }

/** Translates a text of the app, which is written in Chinese, into the language of this build. */
export const getCurLanguage = (text: string): string =>
  config.curLang === 'zh' ? text : packs[config.curLang]?.[text] || '语言包中缺少该数据'
export { getCurLanguage as L }
