import { EvaluateState, OrderState, type OrderListDisplay, type OrderListQuery } from '@/api/business'
import { ShopType } from '@/api/goods'

interface OrderTabRecord {
  /** Code by which other pages open the list at this tab. */
  code: number
  label: string
  filter: Pick<OrderListQuery, 'state' | 'orderState' | 'evaluateState'>
}

const awaitsStore: OrderTabRecord = { code: 6, label: '待接单', filter: { orderState: OrderState.ToAccept } }
const tabs: OrderTabRecord[] = [
  { code: 0, label: '全部', filter: { state: '' } },
  { code: 1, label: '待付款', filter: { orderState: OrderState.ToPay } },
  awaitsStore,
  { code: 2, label: '待发货', filter: { orderState: OrderState.ToShip } },
  { code: 3, label: '待收货', filter: { orderState: OrderState.Shipped } },
  { code: 4, label: '部分发货', filter: { orderState: OrderState.PartlyShipped } },
  { code: 5, label: '待评价', filter: { orderState: OrderState.Completed, evaluateState: EvaluateState.Open } },
]

/** Only same-city stores accept an order before they prepare it. */
export const tabsOf = (shopType: ShopType) => tabs.filter((tab) => shopType === ShopType.SameCity || tab !== awaitsStore)

/** Index of the tab with the code `state`, or 0 when there is no such tab. */
export const tabIndex = (shopType: ShopType, state = '') =>
  Math.max(0, tabsOf(shopType).findIndex(({ code }) => code === (Number(state) || 0)))

export interface ShopTypeOption { value: ShopType, label: string }

const isOn = (value: unknown) => value === undefined || [true, 1, '1', 'true'].includes(value as string)

/** The store types that the list can be switched to, and the one that is shown first: `asked` by the page that opens the list, or the mall's default. */
export const shopTypesOf = (setting: OrderListDisplay = {}, asked?: string) => {
  const { display, shoppingName, o2oName, showSwitch, defaultShopType, defaultDisplay } = setting
  const all: ShopTypeOption[] = [{ value: ShopType.Ordinary, label: shoppingName || '购物' }, { value: ShopType.SameCity, label: o2oName || '小时达' }]
  const named = String(display || '1,2').split(',').map((type) => type.trim())
  const chosen = all.filter(({ value }) => named.includes(String(value)))
  const options = chosen.length ? chosen : all
  const first = options.find(({ value }) => String(value) === asked) ?? options.find(({ value }) => value === (defaultShopType || defaultDisplay)) ?? options[0]!
  return { options, isSwitchShown: options.length > 1 && isOn(showSwitch), first: first.value }
}
