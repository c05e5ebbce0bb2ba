/** What the phone stores of whoever is logged in: a logout takes it along. */
export const ofMember = [
  'userInfo', 'userCenterData', 'kvr_login_time', 'chatBaseInfo', 'fromurl', 'signCookie',
  'order_keyword', 'his_keyword', 'his_keyword_live', 'hisKvrSearchSv', 'point_his_keyword', 'ts_his_keyword',
  // What pages hand to each other.
  'addressId', 'invoice_info', 'is_need_invoice', 'selGoods', 'isPayStart', 'begunPayments',
] as const

/** The application for a store: it outlives the end of a login, looks itself whose it was, and goes with the account. */
export const ofApplicant = ['settle_member', 'cur_enter_type', 'cur_step', 'base_info'] as const

/** What stays: the phone's own, and a guest's. */
export const ofPhone = [
  'clientId', 'appVersion', 'update_ignore', 'appGuide', 'kvrStatCommonProperty', 'kvrStatShowDebug',
  'routeNetwork', 'routeTabber', 'netNetwork', 'netNetworkFlag', 'configRoue',
  'x_diyStyle', 'homeShopType', 'shopSetting', 'isTemplate', 'city-chin', 'pointIsCookie',
  'location', 'location_variant', 'currentCity', 'o2o_range_detail',
  'cart_list', 'cart_list_sent', 'o2o_cart_list', 'storeId', 'u', 'liveData', 'liveDataBoll',
  // The module `location` puts the phone's place in its stead.
  'area_variant',
  // The goods editor's pages hand them to each other; a form that opens removes them.
  'product_spec_info', 'product_reserve_info', 'attribute_list',
] as const

declare module '@/shell/storage' {
  interface Stored {
    /** Whoever stores something new says here whose it is. */
    key: typeof ofMember[number] | typeof ofApplicant[number] | typeof ofPhone[number] | `${'home' | 'storeIs'}Cookie${string}`
  }
}
