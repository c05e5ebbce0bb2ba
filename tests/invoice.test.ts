import { expect } from 'vitest'
import { known } from '../demo/seed/known'
import { buyNow } from './support/buyNow'
import { journey } from './support/journey'

const confirmation = '/subcontracting/order/confirmOrder'

journey('places an order with the invoice that the buyer has chosen last', async ({ app, mall }) => {
  app.expectError(/ERR_EMPTY_RESPONSE/)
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
  await app.type('税号', '9133 0100 ma2a xxxx 0k')
  await app.tap('确定')
  await app.see('请填写收票邮箱！')
  await app.type('收票邮箱', 'cha@qingyu.cn ')
  mall.next('memberInvoice/add', { drop: true })
  await app.tap('确定')
  await app.seePage(confirmation)
  await app.see('青屿茶业有限公司 商品类别')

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
  const titles = mall.invoiceTitles.filter(({ invoiceTitle }) => invoiceTitle.startsWith('青屿'))
  expect(titles).toMatchObject([{ invoiceId: mall.orders[0]!.invoiceId, taxCode: '91330100MA2AXXXX0K', receiverEmail: 'cha@qingyu.cn' }])
})

journey('uses the corrected tax number though the response for the first one was lost', async ({ app, mall }) => {
  app.expectError(/memberInvoice\/add/)
  await buyNow(app, known.goods.plain)
  for (const text of ['发票', '需要', '新增发票内容', '企业']) await app.tap(text)
  await app.type('单位名称', '青屿茶业有限公司')
  await app.type('税号', '91330100MA2AXXXX0K')
  await app.type('收票邮箱', 'cha@qingyu.cn')
  mall.next('memberInvoice/add', { drop: true })
  mall.next('memberInvoice/list', { state: 255 })
  await app.tap('确定')
  await app.see('网络异常，请稍后重试')
  await app.type('税号', '91330100MA2AXXXX9K')
  await app.tap('确定')
  await app.seePage(confirmation)
  await app.tap('提交订单')
  await app.seePage('/subcontracting/order/pay')
  const title = mall.invoiceTitles.find(({ invoiceId }) => invoiceId === mall.orders[0]!.invoiceId)
  expect(title?.taxCode).toBe('91330100MA2AXXXX9K')
})

journey('keeps the data of a company for a VAT invoice as typed', async ({ app, mall }) => {
  const texts = {
    单位名称: '青屿茶业（上海）供应链管理集团股份有限公司杭州市西湖区文三路分公司', 税号: '91330100MA2AXXXX0K',
    注册地址: '中国（上海）自由贸易试验区临港新片区环湖西二路888号C楼1幢3层301-15室（上海临港企业服务集中登记地）', 注册电话: '0571-88001234', 开户银行: '上海浦东发展银行股份有限公司杭州钱江世纪城小微企业专营支行', 银行账户: '331066100018010012345',
    收票人: '阿依古丽·买买提', 收票人电话: '13800000001', 收票地址: '杭州市文三路2号',
  }
  await buyNow(app, known.goods.plain)
  for (const text of ['发票', '需要', '新增发票内容', '企业']) await app.tap(text)
  await app.tap('增值税专用发票', { by: '发票类型' })
  for (const [label, text] of Object.entries(texts)) await app.type(label, text)
  await app.tap('确定')
  await app.seePage(confirmation)
  expect(mall.invoiceTitles.map((title) => Object.values(title))).toContainEqual(expect.arrayContaining(Object.values(texts)))
})

journey('doesn\'t use the invoice of an abandoned order for another member', async ({ app }) => {
  await buyNow(app, known.goods.plain)
  await app.tap('发票')
  await app.tap('需要')
  await app.tap('确定')
  await app.see('个人 商品明细')
  await app.login('member 3')
  await app.open(confirmation, { ifcart: 2, numbers: 1, isVG: 1, ...known.goods.plain })
  await app.see('不需要发票')
})

journey('requests an invoice after reviewing the goods, views it, and requests a replacement', async ({ app, mall, demo }) => {
  const orderSn = known.orders.evaluated
  await app.login('member')
  await app.open('/subcontracting/order/detail', { orderSn })
  mall.next('orderInfo/detail', { late: 2000 })
  await app.tap('申请发票')
  await app.see('还没有开票哦!')
  await app.tap('客服', { now: true })
  await app.see('星曜手机官方店')
  await app.back()
  await app.tap('申请开票')
  await app.tap('企业')
  await app.tap('确认申请')
  await app.see('请输入公司名称')
  await app.tap('个人')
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
  // A chosen title can be chosen again, so the page may be left at once.
  await app.tap('选择')
  await app.tap('杭州晓风文化有限公司')
  await app.back()
  await app.tap('换开发票')
  await app.tap('企业')
  await app.type('收票邮箱', 'lin@xiaofeng.cn')
  // A saved title without an e-mail address doesn't remove the typed one.
  for (const row of mall.invoiceTitles) row.receiverEmail = ''
  await app.tap('选择')
  await app.tap('杭州晓风文化有限公司')
  // A slip of the finger doesn't discard the company's data.
  await app.back()
  await app.see('退出后编辑过的信息将不会保存')
  await app.tap('取消')
  await app.tap('个人')
  await app.type('发票抬头', '林晓')
  await app.tap('确认申请')
  await app.seePage('/subcontracting/invoice/invoiceIssued')
  await app.see('林晓')
  expect(mall.invoices[0]).toMatchObject({ title: { titleType: 1, invoiceTitle: '林晓', receiverEmail: 'lin@xiaofeng.cn' }, reviewStatus: 0 })
  await app.see('预计7日前完成开票')
  mall.invoices[0]!.reviewStatus = -1
  await app.turnAway()
  await app.see('审核拒绝')
  await app.seeNot('预计7日前完成开票')
})

journey('offers to reload an invoice that can\'t be loaded, not to request a new one', async ({ app, mall }) => {
  mall.next('memberInvoice/orderInvoice', { state: 255, msg: '系统繁忙' })
  await app.login('member')
  await app.open('/subcontracting/order/detail', { orderSn: known.orders.invoiceIssued })
  await app.tap('申请发票')
  await app.see('发票加载失败')
  await app.seeNot('申请开票')
  await app.tap('重新加载')
  await app.see('换开发票')
})
