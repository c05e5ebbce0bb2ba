import { asset } from '@/utils/imageUrl'

type Query = Partial<Record<'total_amount' | 'method' | 'timestamp' | 'order_sn' | 'trade_no', string>>

/** Texts for the result of a recharge. The payment provider adds its data to the query of the page's URL. */
export const resultOf = (resule: 'success' | 'fail', { total_amount = '', method = '', timestamp = '', order_sn = '', trade_no = '' }: Query) => ({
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
