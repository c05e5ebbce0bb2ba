import { asset } from '@/utils/imageUrl'

export interface RechargeData {
  resule: 'success' | 'fail'
  icon: string
  title: string
  detail: { key: string, name: string, value: string }[]
}

type Query = Partial<Record<'total_amount' | 'method' | 'timestamp' | 'order_sn' | 'trade_no', string>>

/** Texts for the result of a recharge. The payment provider adds its data to the query of the page's URL. */
export const resultOf = (resule: RechargeData['resule'], { total_amount = '', method = '', timestamp = '', order_sn = '', trade_no = '' }: Query): RechargeData => ({
  resule,
  icon: asset(`recharge_${resule}.png`),
  title: resule === 'success' ? '充值成功' : '充值失败',
  detail: [
    { key: 'amount', name: '交易金额', value: `¥${total_amount}` },
    { key: 'method', name: '交易方式', value: method && (method.includes('alipay') ? '支付宝' : '微信') },
    { key: 'time', name: '交易时间', value: timestamp },
    { key: 'order_sn', name: '交易单号', value: order_sn },
    { key: 'trade_no', name: '交易流水号', value: trade_no },
  ].filter(({ value }) => value && value !== '¥'),
})
