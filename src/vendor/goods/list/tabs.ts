import { GoodsState } from '@/api/goods'
import { AuditState, deleteGoods, lockup, upperShelf, type SellerGoodsRow } from '@/api/sellerGoods'

/** Actions in the goods list, for one or several goods at a time. */
export const goodsActions = {
  del: { text: '删除', question: '该操作不可撤回，确定删除？', call: deleteGoods },
  lockup: { text: '下架', question: '下架后，商品将无法在商城售卖，确定下架？', call: lockup },
  shelf: { text: '上架', question: '确定上架商品？', call: upperShelf },
}
export type GoodsAction = keyof typeof goodsActions

interface GoodsTab {
  label: string
  codes: { state: GoodsState, auditState?: AuditState }
  move?: GoodsAction
  /** Reason for this state, shown on each card. */
  reason?: { title: string, of: (goods: SellerGoodsRow) => (string | undefined)[] }
}

export const goodsTabs: GoodsTab[] = [
  { label: '在售', codes: { state: GoodsState.OnSale }, move: 'lockup' },
  { label: '仓库中', codes: { state: GoodsState.InWarehouse }, move: 'shelf' },
  { label: '待审核', codes: { state: GoodsState.InReview, auditState: AuditState.Pending } },
  {
    label: '审核拒绝', codes: { state: GoodsState.InReview, auditState: AuditState.Refused },
    reason: { title: '拒绝理由', of: ({ auditReason, auditComment }) => [auditReason, auditComment] },
  },
  { label: '违规下架', codes: { state: GoodsState.TakenDown }, reason: { title: '违规原因', of: ({ offlineReason, offlineComment }) => [offlineReason, offlineComment] } },
]

/** Goods with the index of the tab whose list contains them. */
export type TabGoods = SellerGoodsRow & { tab: number }
