import { expect } from 'vitest'
import { known } from '../demo/seed/known'
import { journey } from './support/journey'
import { callsTo } from './support/records'

journey('a double tap that closes a page presses no button on the page below', async ({ app, mall }) => {
  await app.login('seller')
  await app.open('/vendor/goods/list')
  await app.tap('编辑', { by: '星曜 磁吸保护壳' })
  await app.tap('商品详情')
  await app.tap('确认', { times: 2 })
  await app.seePage('/vendor/goods/add')
  await app.tap('检索属性')
  await app.tap('返回', { times: 2 })
  await app.seePage('/vendor/goods/add')
  expect(mall.requests.filter(({ method, path }) => method === 'POST' && path.includes('goods'))).toEqual([])
})

journey('counts each of several quick taps on one button', async ({ app }) => {
  await app.open('/standard/product/detail', known.goods.plain)
  await app.tap('加入购物车')
  await app.tap('增加', { times: 4 })
  await app.tap('加入购物车')
  expect(JSON.stringify(await app.storage('cart_list'))).toContain('"buyNum":5')
})

journey('changes a favourite, reminder or setting once after several quick taps', async ({ app, mall }) => {
  await app.login('member')
  for (const [page, button, call] of [
    [`/standard/product/detail?productId=${known.goods.plain.productId}`, '收藏', 'followProduct/update'],
    [`/standard/product/detail?productId=${known.goods.seckillUpcoming.productId}`, '提醒我', 'seckill/isRemind'],
    ['/pages/address/list', '[role=radio][aria-checked=false]', 'changeDefaultAddress'],
    ['/standard/notice/receivingSet', '[role=switch]', 'isReceive'],
  ] as const) {
    await app.open(page)
    mall.next(call, { late: 200 })
    await app.tap(button, { times: 5 })
    await app.settle()
    expect([button, callsTo(mall, call).length]).toEqual([button, 1])
  }
})

journey('opens the picture that was tapped, and shows its number', async ({ app }) => {
  await app.open('/standard/product/evaluation', known.goods.withReviews)
  await app.tap('.pictures img:nth-child(2)')
  await app.see('2 / 2')
})

journey('reaches the tabs below the title with the phone\'s largest letters', async ({ app }) => {
  await app.login('member')
  await app.open('/pages/balance/list')
  await app.page.addStyleTag({ content: ':root body { -webkit-text-size-adjust: 200% }' })
  await app.tap('收入')
})
