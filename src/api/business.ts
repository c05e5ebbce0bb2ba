import type { Id } from '@/api/goods'
import { request } from '@/utils/request'

/** "normal" for the mall's goods, "o2o" for those of same-city stores. */
export type CartScene = 'normal' | 'o2o'

export interface CartLine {
  cartId?: Id
  goodsId?: Id
  productId: Id
  buyNum: number
  /** 1 can be bought. */
  productState?: number
}

export interface Cart<Line = CartLine> {
  storeCartGroupList?: { storeId: Id, promotionCartGroupList?: { cartList?: Line[] }[] }[]
}

/** The cart's scene follows from the goods; same-city goods send their store along. */
export const addToCart = (data: { productId: Id | undefined, number: number, storeId?: Id }) =>
  request({ url: 'v3/business/front/cart/add', method: 'POST', data })

/** The same-city cart of all stores. */
export const o2oCart = () =>
  request<Cart>({ url: 'v3/business/front/cart/cartList', data: { cartScene: 'o2o', storeId: 0 } })

/** How many lines a cart has. */
export const cartNum = (cartScene: CartScene) =>
  request<number>({ url: 'v3/business/front/cart/cartNum', data: { cartScene, ...cartScene === 'o2o' && { storeId: 0 } } })

export interface CapacityArea {
  sort?: number | string
  districtName?: string
  name?: string
  cityCode?: string
  cityName?: string
  provinceName?: string
  /** 1: the polygons; 2: the whole district. */
  rangeType?: number
  adcode?: string
  districtCode?: string
  polygonList?: { points: string | [number, number][] | Record<string, number>[] }[]
}

export interface CapacityCity {
  cityCode?: string
  cityName?: string
  name?: string
  sort?: number | string
  /** 0: not open. */
  state?: number
  areaList?: CapacityArea[]
  districtList?: CapacityArea[]
  children?: CapacityArea[]
}

export const capacityRanges = () =>
  request<CapacityCity[] | { list?: CapacityCity[], cityList?: CapacityCity[], capacityCityList?: CapacityCity[] }>({
    url: 'v3/business/front/operation/capacityCity/rangeList',
  })

export const matchCapacity = (data: { latitude: number | string, longitude: number | string, districtCode?: string, adcode?: string }) =>
  request<unknown>({ url: 'v3/business/front/operation/capacityCity/match', data })

export interface ExceptionGoods {
  image?: string
  goodsName: string
  specValues?: string
  /** The newest one. */
  price?: number | string
  cartId?: Id
}

/** The data of an order check's answer 267: what stands in the way of the order. */
export interface OrderCheckException {
  /**
   * 1, 3: told by `stateValue`; 2, 4: goods that can't be ordered; 5: changed promotions; 6: more than may be bought;
   * 7: new prices; 15: not delivered to this address.
   */
  state: number
  stateValue: string
  productList?: ExceptionGoods[]
  limitAdjusted?: boolean | number | string
  /** Lines that the mall has cut; 0 pieces are left when none can be bought. */
  adjustmentList?: { effectiveNum: number }[]
}
