import { expect } from 'vitest'
import { known } from '../demo/seed/known'
import { journey } from './support/journey'

journey('wins points in the grid draw, lists them in the records, and loses in the wheel draw', async ({ app, mall }) => {
  const { integral } = mall.members[0]!
  mall.luck = () => 0
  await app.login('member')
  await app.open('/pages/user/user')
  await app.see(String(integral))
  await app.phone((phone, text) => phone.launch(text!), JSON.stringify({ type: 'share', data: `standard/lottery/detail?drawId=${known.draws.grid}` }))
  await app.seePage('/standard/lottery/detail')
  await app.tap('立即抽奖')
  await app.see('恭喜获得')
  expect(mall.members[0]!.integral).toBe(integral + 10)
  await app.tap('关闭')
  await app.see('剩余可抽奖次数：4')
  await app.tap('我的中奖记录')
  await app.see('10 积分')
  // The page below shows the points that were won, too.
  await app.back()
  await app.back()
  await app.seePage('/pages/user/user')
  await app.see(String(integral + 10))

  mall.luck = () => 0.9
  await app.open('/standard/lottery/detail', { drawId: known.draws.wheel })
  await app.tap('立即抽奖')
  await app.see('未中奖')
  await app.tap('继续抽奖')
  await app.see(`我的积分：${integral}积分`)
})

journey('opens a lottery when it starts, although its page is already open', async ({ app, mall }) => {
  await app.login('member')
  await app.open('/standard/lottery/detail', { drawId: known.draws.notStarted })
  await app.see('活动未开始')
  mall.clock.advance(3 * 24 * 3_600_000)
  await app.turnAway()
  await app.see('剩余可抽奖次数：5')
})

journey('shows a prize that has no place on the board', async ({ app, mall }) => {
  const { drawId } = mall.draws.find(({ prizes }) => prizes.length > 6)!
  mall.luck = () => 0.65
  await app.login('member')
  await app.open('/standard/lottery/detail', { drawId })
  await app.tap('立即抽奖')
  await app.see('恭喜获得')
})

journey('shows and counts the result of a draw once, although its response is lost or its request repeated', async ({ app, mall }) => {
  app.expectError(/doDraw/)
  mall.luck = () => 0
  await app.login('member')
  await app.open('/standard/lottery/detail', { drawId: known.draws.grid })
  mall.next('draw/doDraw', { drop: true })
  await app.tap('立即抽奖')
  await app.see('恭喜获得')
  await app.tap('关闭')
  await app.see('剩余可抽奖次数：4')
  expect(mall.drawn).toHaveLength(1)

  // Only one chance is left. The phone repeats the request, and the second one is refused.
  mall.draws.find(({ drawId }) => drawId === known.draws.grid)!.ruleNum = 2
  await app.open('/standard/lottery/detail', { drawId: known.draws.grid })
  mall.next('draw/doDraw', { twice: true })
  await app.tap('立即抽奖')
  await app.see('恭喜获得')
  await app.tap('关闭')
  await app.see('剩余可抽奖次数：0')
  expect(mall.drawn).toHaveLength(2)
})

journey('reports that no chances are left, and shows no losing draw', async ({ app, mall }) => {
  mall.luck = () => 0.9
  await app.login('member')
  await app.open('/standard/lottery/detail', { drawId: known.draws.grid })
  await app.see('剩余可抽奖次数：5')
  mall.draws.find(({ drawId }) => drawId === known.draws.grid)!.ruleNum = 0
  await app.tap('立即抽奖')
  await app.see('您的抽奖次数已用完')
  await app.see('剩余可抽奖次数：0')
  await app.seeNot('未中奖')
})

journey('uses the last chance for a scratch card, and allows no further draw', async ({ app, mall }) => {
  mall.luck = () => 0.2
  await app.login('member')
  await app.open('/standard/lottery/detail', { drawId: known.draws.lastChance })
  const { x, y, width, height } = (await app.page.getByLabel('刮开涂层').boundingBox())!
  const { mouse } = app.page
  await mouse.move(x + 10, y + 10)
  await mouse.down()
  await app.settle()
  for (let row = 0; row < height; row += 30) {
    await mouse.move(x, y + row, { steps: 12 })
    await mouse.move(x + width, y + row, { steps: 12 })
  }
  await mouse.up()
  await app.see('恭喜获得')
  await app.tap('关闭')
  await app.see('剩余可抽奖次数：0')
  await app.tap('刮开涂层')
  await app.hear('您的抽奖次数已用完')
  expect(mall.drawn).toHaveLength(1)
})

journey('starts a draw when the user shakes the phone', async ({ app, mall }) => {
  mall.luck = () => 0
  await app.login('member')
  await app.open('/standard/lottery/detail', { drawId: known.draws.shake })
  await app.page.evaluate(async () => {
    for (const x of [0, 20, -20]) {
      dispatchEvent(new DeviceMotionEvent('devicemotion', { accelerationIncludingGravity: { x, y: 0, z: 9.8 } }))
      await new Promise((resolve) => setTimeout(resolve, 320))
    }
  })
  await app.see('恭喜获得')
  expect(mall.drawn).toHaveLength(1)
})

journey('turns a card only if the member has enough points', async ({ app, mall }) => {
  mall.luck = () => 0.9
  await app.login('member')
  await app.open('/standard/lottery/detail', { drawId: known.draws.costly })
  await app.tap('翻牌3')
  await app.hear('您的抽奖积分不足')
  await app.open('/standard/lottery/detail', { drawId: known.draws.cards })
  await app.tap('翻牌12')
  await app.see('谢谢参与')
  await app.see('未中奖')
  expect(mall.drawn).toHaveLength(1)
})
