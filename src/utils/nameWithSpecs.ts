/** Name of ordered goods with their specs, such as "羊毛大衣 驼色 M": an order may contain several sizes of the same goods. */
export const nameWithSpecs = ({ goodsName, specValues }: { goodsName: string, specValues?: string }) => [goodsName, specValues].filter(Boolean).join(' ')

export interface OrderedGoods { goodsName: string, specValues?: string, productNum?: number }
const shorten = (text: string) => text.length > 20 ? `${text.slice(0, 20)}…` : text
/**
 * Names an order by its first goods, such as "羊毛大衣 驼色 M x1、围巾 x2". Questions about an order in a list contain this text: when the rows
 * move after an action, the next tap may hit another order. Long names are shortened, so that the buyer's remark below them needs no scrolling.
 */
export const nameOfOrder = (goods: OrderedGoods[] = []) =>
  goods.slice(0, 3).map((row) => `${nameWithSpecs({ ...row, goodsName: shorten(row.goodsName) })} x${row.productNum ?? 1}`).join('、') + (goods.length > 3 ? '…' : '')
/** A question about an order, below its goods if they are given. */
export const askAbout = (goods: OrderedGoods[] | undefined, question: string) => [nameOfOrder(goods), question].filter(Boolean).join('\n')
