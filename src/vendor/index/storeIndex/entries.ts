import { StoreOwner } from '@/api/seller'
import type { SellerOverviewData, SellerStoreSummary } from '@/api/workbench'
import type { useShopPermission } from '@/store/shopPermission'

type QueryPer = ReturnType<typeof useShopPermission>['queryPer']
type Right = [menu: string, action: string]

interface Entry { name: string, icon: string, path: string, right?: Right }

/** Shortcuts of the workbench. Those without a `right` only show in the stores of merchants, not in the mall's own stores. */
const entries: Entry[] = [
  { name: '经营信息', icon: 'business_info', path: '/vendor/index/operateInfo' },
  { name: '店铺信息', icon: 'store_info', path: '/vendor/index/storeLnfo' },
  { name: '店铺结算', icon: 'store_bill', path: '/vendor/bill/list', right: ['bill', 'lists'] },
  { name: '售后管理', icon: 'refund_mange', path: '/vendor/order/entryList?switch=2', right: ['order', 'service'] },
  { name: '消息中心', icon: 'msg_center', path: '/vendor/chat/list', right: ['store', 'msg_lists'] },
  { name: '自提核销', icon: 'pickup_recon', path: '/vendor/writeOff/manual', right: ['order', 'verification'] },
  { name: '发货管理', icon: 'deliver_manage', path: '/vendor/order/entryList?tab=2', right: ['order', 'order_lists'] },
  { name: '订单管理', icon: 'order_manage', path: '/vendor/order/entryList', right: ['order', 'order_lists'] },
  { name: '商品管理', icon: 'goods_manage', path: '/vendor/goods/list', right: ['goods', 'goods_list'] },
  { name: '发布商品', icon: 'goods_publish', path: '/vendor/goods/add', right: ['goods', 'goods_list'] },
]

/** Shortcuts that this seller may use. */
export const navigatesOf = ({ isOwnStore }: Pick<SellerStoreSummary, 'isOwnStore'>, queryPer: QueryPer) =>
  entries.filter(({ right }) => right ? queryPer(...right) : isOwnStore === StoreOwner.Merchant)

/** One or two shortcuts share the whole width. More are laid out in five columns. */
export const columnsOf = (count: number) => count > 2 ? 5 : count

interface Task { label: string, field: keyof NonNullable<SellerOverviewData['sellerWaitDeal']>, path: string, right: Right, feature: string }

export const tasks: Task[] = [
  { label: '待发货', field: 'deliverOrderNum', path: '/vendor/order/entryList?tab=2', right: ['order', 'order_lists'], feature: '查看订单' },
  { label: '售后退货单', field: 'orderReturnNum', path: '/vendor/order/entryList?switch=2&tab=1', right: ['order', 'service'], feature: '查看售后' },
  { label: '违规商品', field: 'sysLowerGoodsNum', path: '/vendor/goods/list?tab=4', right: ['goods', 'goods_list'], feature: '查看商品' },
  { label: '待确定结算单', field: 'confirmBillNum', path: '/vendor/bill/list?tab=1', right: ['bill', 'lists'], feature: '查看结算单' },
]
