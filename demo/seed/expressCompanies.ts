/** Express companies; so many that the list has several pages. */
export const expressCompanies = [
  '顺丰速运', '中通快递', '圆通速递', '申通快递', '韵达快递', '京东快递', '邮政快递包裹', 'EMS', '极兔速递', '德邦快递', '百世快递', '天天快递',
  '宅急送', '优速快递', '国通快递', '快捷快递', '速尔快递', '跨越速运', '安能物流', '中铁快运', '丹鸟', '苏宁物流', '九曳供应链', '民航快递', '联邦快递 (FedEx)',
].map((expressName, index) => ({ expressId: index + 1, expressName }))
