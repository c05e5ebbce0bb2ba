/** Storage keys of the logged-in user, removed at logout. */
export const ofMember = [
  'userInfo', 'userCenterData', 'kvr_login_time', 'chatBaseInfo', 'fromurl', 'signCookie',
  'order_keyword', 'his_keyword', 'his_keyword_live', 'hisKvrSearchSv', 'point_his_keyword', 'ts_his_keyword',
  // Data passed from page to page.
  'addressId', 'defaultAddressId', 'invoice_info', 'is_need_invoice', 'goodsRemark', 'selGoods', 'sameCityChoices', 'begunPayments',
] as const

/** Storage keys for the draft of a store application. A logout keeps the draft; `settle_member` tells whose draft it is. */
export const ofApplicant = ['settle_member', 'cur_enter_type', 'cur_step', 'base_info'] as const

/** Storage keys of the phone and of guests, kept at logout. */
export const ofPhone = [
  'clientId', 'appVersion', 'update_ignore', 'appGuide', 'kvrStatCommonProperty', 'kvrStatShowDebug',
  'routeNetwork', 'routeTabber', 'netNetwork', 'netNetworkFlag', 'configRoue',
  'x_diyStyle', 'homeShopType', 'shopSetting', 'isTemplate', 'city-chin', 'pointIsCookie',
  'location', 'location_variant', 'currentCity', 'o2o_range_detail',
  'cart_list', 'cart_list_sent', 'o2o_cart_list', 'storeId', 'u', 'liveData', 'liveDataBoll',
  // Replaced by the phone's position at logout, in `location.ts`.
  'area_variant',
  // Data passed between the goods editor's pages; removed each time the editor opens.
  'product_spec_info', 'product_reserve_info', 'attribute_list',
] as const

declare module '@/shell/storage' {
  interface Stored {
    /** A new storage key must be added to one of the lists above. */
    key: typeof ofMember[number] | typeof ofApplicant[number] | typeof ofPhone[number] | `${'home' | 'storeIs'}Cookie${string}`
  }
}
