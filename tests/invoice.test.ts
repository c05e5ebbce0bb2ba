import { expect } from 'vitest'
import { known } from '../demo/seed/known'
import { buyNow } from './buyNow'
import { journey } from './journey'

const confirmation = '/subcontracting/order/confirmOrder'

journey('an order carries the invoice that its buyer chooses, writes down or gives up', async ({ app, mall }) => {
  await buyNow(app, known.goods.plain)
  const openInvoice = async () => {
    await app.tap('发票')
    await app.seePage('/subcontracting/invoice/myInvoice')
  }
  await openInvoice()
  await app.tap('需要')
  await app.tap('商品类别')
  await app.tap('确定')
  await app.see('个人 商品类别')

  await openInvoice()
  await app.sweep('个人')
  await app.tap('删除')
  await app.see('删除成功！')
  await app.tap('确定')
  await app.see('请选择发票！')
  await app.tap('新增发票内容')
  await app.tap('企业')
  await app.type('单位名称', '青屿茶业有限公司')
  await app.type('税号', '91330100MA2AXXXX0K')
  await app.tap('确定')
  await app.see('请填写收票邮箱！')
  await app.type('收票邮箱', 'cha@qingyu.cn')
  await app.tap('确定')
  await app.seePage(confirmation)
  await app.see('青屿茶业有限公司 商品明细')

  await openInvoice()
  await app.tap('不需要')
  await app.tap('确定')
  await app.see('不需要发票')
  await openInvoice()
  await app.tap('需要')
  await app.tap('青屿茶业有限公司')
  await app.tap('确定')
  await app.tap('提交订单')
  await app.seePage('/subcontracting/order/pay')
  const title = mall.invoiceTitles.find(({ invoiceTitle }) => invoiceTitle.startsWith('青屿'))!
  expect([mall.orders[0]!.invoiceId, title.receiverEmail]).toEqual([title.invoiceId, 'cha@qingyu.cn'])
})

journey('an invoice is asked for after the purchase, looked at and issued anew', async ({ app, mall, demo }) => {
  const orderSn = known.orders.completed
  await app.login('member')
  await app.open('/subcontracting/order/detail', { orderSn })
  await app.tap('申请发票')
  await app.see('还没有开票哦!')
  await app.tap('申请开票')
  await app.tap('企业')
  await app.tap('确认申请')
  await app.see('请输入公司名称')
  await app.tap('选择')
  await app.tap('杭州晓风文化有限公司')
  await app.tap('确认申请')
  await app.see('待审核')
  await app.tap('杭州晓风文化有限公司')
  await app.see('还没开发票')

  await demo.act('invoice', { orderSn })
  await app.tap('申请历史')
  await app.see('商家已开票')
  await app.back()
  await app.see('通过审核')
  await app.tap('杭州晓风文化有限公司')
  await app.see('纳税人识别号')
  await app.back()
  await app.tap('换开发票')
  await app.type('发票抬头', '林晓')
  await app.tap('确认申请')
  await app.seePage('/subcontracting/invoice/invoiceIssued')
  await app.see('林晓')
  expect(mall.invoices[0]).toMatchObject({ title: { titleType: 1, invoiceTitle: '林晓' }, reviewStatus: 0 })
})

journey('an invoice that could not be read is neither missing nor replaced', async ({ app, mall }) => {
  mall.next('memberInvoice/orderInvoice', { state: 255, msg: '系统繁忙' })
  await app.login('member')
  await app.open('/subcontracting/order/detail', { orderSn: known.orders.invoiceIssued })
  await app.tap('申请发票')
  await app.see('发票加载失败')
  await app.seeNot('申请开票')
  await app.tap('重新加载')
  await app.see('换开发票')
})
