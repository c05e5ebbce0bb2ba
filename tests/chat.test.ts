import { expect } from 'vitest'
import { say } from '../demo/areas/chat'
import type { Mall } from '../demo/mall'
import { known } from '../demo/seed/known'
import { journey } from './support/journey'
import { callsTo } from './support/records'
import { signIn } from './support/signIn'

const chat = '/standard/chat/detail'
const centre = '/standard/chat/list'
const field = '请输入您要咨询的问题'
const said = (mall: Mall, storeId: number) => mall.chatMessages.filter((row) => row.memberId === 1 && row.storeId === storeId)

journey('a buyer asks a store about its goods and gets an answer', async ({ app, mall, demo }) => {
  const { goodsName, products: [product] } = mall.goods.find((row) => row.storeId === 1004)!
  await app.login('member')
  await app.open('/standard/product/detail', { productId: product!.productId })
  await app.tap('客服')
  await app.seePage(chat)
  // Two quick taps send one message.
  await app.page.getByText('发送链接').evaluate((button: HTMLElement) => [button, button].forEach((target) => target.click()))
  await app.see(`「${goodsName}」有现货`)
  expect(said(mall, 1004).filter(({ msgType }) => msgType === 3)).toHaveLength(1)

  await app.type(field, '什么时候发货')
  await app.tap('表情')
  await app.tap('微笑')
  // After the first tap, the button "更多" takes this place. The second tap must not open it.
  await app.tap('发送', { times: 2 })
  await app.see('48 小时内发出')
  await app.seeNot('常见问题')
  expect(said(mall, 1004).at(-2)!.msgContent).toContain('emo_13.gif')

  // HTML in messages is shown, but its scripts never run.
  await demo.act('storeSays', { memberId: '1', storeId: '1004', text: '<b>满减</b>进行中<img src="data:image/png,x" onerror="document.title = \'run\'"><script>document.title = "run"</script>' })
  await app.see('满减')
  expect(await app.page.title()).not.toBe('run')

  await app.tap('更多')
  await app.tap('常见问题')
  await app.tap('可以开发票吗')
  await app.see('电子发票会发送到您的邮箱')
})

journey('asks a store about the colour that the buyer has chosen', async ({ app, mall }) => {
  await app.login('member')
  await app.open('/standard/product/detail', known.goods.withTwoSpecs)
  await app.tap('已选')
  await app.tap('黑色')
  await app.see('黑色 M')
  await app.back()
  await app.tap('客服')
  await app.tap('发送链接')
  await expect.poll(() => JSON.stringify(said(mall, 1013).map(({ msgContent }) => msgContent))).toContain('200204')
})

journey('shows unread messages, marks them as read, and removes a conversation from the list', async ({ app, mall, demo }) => {
  const talks = app.page.locator('[data-page$="chat/list"] article')
  const badge = (name: string) => talks.filter({ hasText: name }).locator('.badge').allTextContents()
  await app.login('member')
  await app.open('/')
  // The message arrives while the list is loading. The loaded list doesn't contain it yet.
  mall.next('chat/storeList', { late: 1500 })
  await app.tap('消息')
  await expect.poll(() => callsTo(mall, 'chat/storeList').length).toBe(1)
  await demo.act('storeSays', { memberId: '1', storeId: '1004', text: '您要的风扇到货了' })
  await app.settle()
  await app.see('您要的风扇到货了')
  expect(await badge('岚电生活电器')).toEqual(['1'])
  expect(await talks.locator('h3').first().textContent()).toBe('岚电生活电器')

  await app.tap('岚电生活电器')
  await app.seePage(chat)
  await demo.act('storeSays', { memberId: '1', storeId: '1004', text: '今天下单立减' })
  await app.see('今天下单立减')
  await app.back()
  await app.seePage(centre)
  expect(await badge('岚电生活电器')).toEqual([])

  await app.sweep('岚电生活电器')
  await app.tap('删除')
  await app.tap('确定')
  await app.seeNot('岚电生活电器')
  expect(await badge('Lumenda 自营旗舰店')).toEqual(['2'])
  await app.tap('清除未读')
  await expect.poll(() => badge('Lumenda 自营旗舰店')).toEqual([])
  expect(mall.chatMessages.some((row) => row.memberId === 1 && row.userType === 2 && row.msgState === 2)).toBe(false)
})

journey('sends a picture', async ({ app, mall }) => {
  mall.members[0]!.memberAvatar = ''
  await app.login('member')
  await app.open(chat, { vid: 1002 })
  await app.tap('更多')
  await app.pick(['相册'], await app.page.screenshot())
  await app.see('图片收到了')
  expect(JSON.parse(said(mall, 1002).at(-2)!.msgContent)).toMatchObject({ width: 750, height: 1624 })
  // Members without a picture have the default one.
  await app.settle()
  expect(await app.page.locator('.avatar img').evaluateAll((avatars) => avatars.map((avatar) => (avatar as HTMLImageElement).naturalWidth))).not.toContain(0)
})

journey('sends and receives each chat message once after an interrupted connection', async ({ app, mall, demo }) => {
  app.expectError(/ERR_INTERNET_DISCONNECTED|WebSocket/)
  const say = (text: string) => demo.act('storeSays', { memberId: '1', storeId: '1002', text })
  await app.login('member')
  await app.open(chat, { vid: 1002 })
  await app.see('祝您和家人使用愉快')
  await expect.poll(() => said(mall, 1002).some(({ userType, msgState }) => userType === 2 && msgState === 2)).toBe(false)

  await app.offline()
  for (const { conn } of mall.io.of('/chat/').sockets.values()) conn.close()
  await app.type(field, '还在吗')
  await app.tap('发送')
  await app.hear('消息发送失败，请检查网络后重试')
  await app.see('还在吗')
  await say('断网时说的话')

  // The chat only connects with a valid token, which the app has to renew here.
  await demo.act('endAccess', { memberId: '1' })
  await app.offline(false)
  await app.see('断网时说的话')
  await app.tap('发送')
  await app.see('您好，在的，请问有什么可以帮您？')
  await say('重连后的话')
  await app.see('重连后的话')
  for (const text of ['断网时说的话', '还在吗', '重连后的话']) expect(await app.page.getByText(text, { exact: true }).count()).toBe(1)
  expect(said(mall, 1002).filter(({ msgContent }) => msgContent.includes('还在吗'))).toHaveLength(1)
})

journey('leads from a chat to the login if the login has ended on another phone, and sends the text afterwards', async ({ app, mall }) => {
  app.expectError(/WebSocket/)
  await app.login('member')
  await app.open(chat, { vid: 1002 })
  await app.endSession(1)
  for (const { conn } of mall.io.of('/chat/').sockets.values()) conn.close()

  await app.type(field, '还在吗')
  await app.tap('发送')
  await signIn(app, mall, 1)
  await app.seePage(chat)
  await app.see('还在吗')
  await app.tap('发送')
  await app.see('您好，在的，请问有什么可以帮您？')
  expect(said(mall, 1002).filter(({ msgContent }) => msgContent.includes('还在吗'))).toHaveLength(1)
})

journey('sends the word that the keyboard is still composing, too', async ({ app, mall }) => {
  await app.login('member')
  await app.open(chat, { vid: 1002 })
  await app.type(field, 'XL ')
  const keyboard = await app.page.context().newCDPSession(app.page)
  await keyboard.send('Input.imeSetComposition', { text: 'black', selectionStart: 5, selectionEnd: 5 })
  await app.tap('发送')
  await expect.poll(() => said(mall, 1002).map(({ msgContent }) => msgContent)).toContain('{"content":"XL black"}')
})

journey('returns a refused text to the input field', async ({ app, mall }) => {
  mall.io.of('/chat/').use((socket, next) => {
    socket.use(([event], go) => event === 'send_msg' ? void socket.emit('error_msg', '消息包含敏感词') : go())
    next()
  })
  await app.login('member')
  await app.open(chat, { vid: 1002 })
  await app.type(field, '充电器充不进电，能加微信吗')
  await app.tap('发送')
  await app.hear('消息包含敏感词')
  await app.see('充电器充不进电，能加微信吗')
  expect(app.toasts).toEqual(['消息包含敏感词'])
})

journey('loads one page of earlier messages per swipe', async ({ app, mall }) => {
  for (let number = 1; number <= 45; number++) say(mall, { memberId: 1, storeId: 1002, userType: 1, msgType: 1, msg: { content: `第${number}句` } })
  await app.login('member')
  await app.open(chat, { vid: 1002 })
  const messages = app.page.locator('.list article')
  // Keeps scrolling at the list's end while the next page loads: only another touch may load one more page.
  const throwUp = () => messages.first().locator('..').evaluate(async (list) => {
    list.dispatchEvent(new Event('touchstart'))
    for (let rolls = 0; rolls < 60; rolls++) {
      list.scrollTop = -list.scrollHeight
      await new Promise((resolve) => setTimeout(resolve, 20))
    }
  })
  for (const count of [30, 40]) {
    await throwUp()
    await app.settle()
    expect(await messages.count()).toBe(count)
  }
})

journey('lists the store with the newest message first, and receives messages after a new login', async ({ app, mall, demo }) => {
  const stores = mall.stores.slice(0, 14)
  for (const { storeId } of stores) say(mall, { memberId: 1, storeId, userType: 2, msgType: 1, msg: { content: '您好' } })
  const talks = app.page.locator('[data-page$="chat/list"] article h3')
  const [oldest, second] = stores
  await app.login('member')
  await app.open(centre)
  expect(await talks.count()).toBe(10)
  // The next page is requested before the message arrives, and so it still has the conversation in its old place.
  mall.next('chat/storeList', { late: 1500 })
  await app.page.locator('[data-page$="chat/list"] .scroller').evaluate((page) => page.scrollTo(0, page.scrollHeight))
  await expect.poll(() => callsTo(mall, 'chat/storeList').length).toBe(2)
  await demo.act('storeSays', { memberId: '1', storeId: String(oldest!.storeId), text: '到货了' })
  await app.see('到货了')
  await expect.poll(() => talks.count()).toBeGreaterThan(11)
  expect(await talks.first().textContent()).toBe(oldest!.storeName)

  await app.tap(oldest!.storeName)
  await app.seePage(chat)
  await demo.act('endSession', { memberId: '1' })
  // The message makes the app request the number of unread messages, with a token that is no longer valid.
  await demo.act('storeSays', { memberId: '1', storeId: String(second!.storeId), text: '还在吗' })
  await signIn(app, mall, 1)
  await app.seePage(chat)
  await app.back()
  await app.seePage(centre)
  await demo.act('storeSays', { memberId: '1', storeId: String(second!.storeId), text: '登录后说的话' })
  await app.see('登录后说的话')
})

journey('sends messages even if the member\'s data couldn\'t be loaded at the login', async ({ app, mall }) => {
  await app.open('/standard/product/detail', { productId: mall.goods.find((row) => row.storeId === 1004)!.products[0]!.productId })
  await app.tap('客服')
  await app.tap('确定')
  mall.next('member/memberInfo', { state: 255, msg: '系统繁忙' })
  await signIn(app, mall, 1)
  await app.see('系统繁忙')
  await app.back()
  await app.tap('客服')
  await app.type(field, '在吗')
  await app.tap('发送')
  await app.see('您好，在的，请问有什么可以帮您？')
})
