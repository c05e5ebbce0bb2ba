import { productionConfig, testConfig } from './env'

/** Settings that are fixed when the app is built. The app loads all other settings from the server. */
const config = {
  ...(__DEMO__ ? testConfig : productionConfig),
  /** Maximum size of an uploaded picture, in megabytes. */
  uploadMaxSize: 20,
  curLang: 'zh' as 'zh' | 'en',
  h5GdKey: import.meta.env.VITE_MAP_JS_KEY ?? '',
  h5GdSecurityCode: import.meta.env.VITE_MAP_SECURITY_CODE ?? '',
  webApiGdKey: import.meta.env.VITE_MAP_WEB_KEY ?? '',
  WxXcxGdKey: import.meta.env.VITE_MAP_HELPER_KEY ?? '',
  /** The public map web service. */
  mapHost: import.meta.env.VITE_MAP_HOST ?? (__DEMO__ ? `${testConfig.apiUrl}map` : 'https://maps.lumenda.example'),
  /** URL template of the map tiles. */
  mapTiles: import.meta.env.VITE_MAP_TILES ?? (__DEMO__ ? `${testConfig.apiUrl}map/tiles/{z}/{x}/{y}.png` : 'https://maps.lumenda.example/tiles/{z}/{x}/{y}.png'),
  /** URL of the article through which users follow the operator's WeChat account. */
  followArticle: import.meta.env.VITE_FOLLOW_ARTICLE ?? `${(__DEMO__ ? testConfig : productionConfig).apiUrl}share/follow.html`,
  /** Id of the same-city store that a tap on the category tab opens. */
  categoryTabStoreId: import.meta.env.VITE_CATEGORY_TAB_STORE ?? 790002,
  /** Legal information about the operator, shown on the page about the app. */
  legalLines: (import.meta.env.VITE_LEGAL_LINES ?? 'Lumenda|版权所有，保留一切权利|备案与许可信息公示于运营方官网|违法和不良信息举报请联系客服').split('|'),
  allow_privacy: false,
  statShowDebug: false,
}

export default config
