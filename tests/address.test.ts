import { expect } from 'vitest'
import { known } from '../demo/seed/known'
import type { App } from './support/app'
import { buyNow } from './support/buyNow'
import { journey } from './support/journey'
import { signIn } from './support/signIn'
import { submitAddress } from './support/submitAddress'

journey('adds an address chosen on the map, edits it and deletes it', async ({ app, mall }) => {
  const own = () => mall.addresses.filter(({ memberId }) => memberId === 2)
  await app.login('member 2')
  await app.open('/pages/address/list')
  await app.see('还没有收货地址哦')
  await app.tap('新建地址')
  await app.tap('提交')
  await app.see('请填写收货人姓名')

  await app.tap('请选择收货地址')
  await app.type('搜索地点', '书店')
  await app.tap('书店（城市图书馆店）')
  await app.tap('确定')
  await app.see('书店（城市图书馆店）')
  // Estates of the same name exist in many cities.
  await app.see('杭州市')
  const door = '浙江省杭州市余杭区五常街道荆长社区文一西路969号,西溪花园凤栖苑12幢2单元1802室'
  await app.type('门牌号', door)
  await app.type('收货人', '陈小满')
  await app.type('联系电话', '+86 139 1234 5678')
  await app.tap('提交', { times: 5 })
  await app.seePage('/pages/address/list')
  await app.see('陈小满')
  expect(own()).toMatchObject([{ detailAddress: door, telMobile: '13912345678', provinceCode: '330000', isDefault: 0 }])
  expect(own()[0]!.districtCode).toMatch(/^3301\d\d000000$/)

  await app.tap('默认')
  await app.settle()
  expect(own()[0]!.isDefault).toBe(1)
  await app.tap('编辑')
  await app.see('陈小满')
  await app.type('收货人', '陈大满')
  await app.tap('提交')
  await app.see('陈大满')
  await app.seePage('/pages/address/list')
  await app.tap('删除')
  await app.tap('确定')
  await app.see('还没有收货地址哦')
  expect(own()).toEqual([])
})

/** Opens the order confirmation from the page of the goods. */
const buy = async (app: App, goods = known.goods.plain) => {
  await app.open('/standard/product/detail', goods)
  await app.tap('立即购买')
  await app.tap('立即购买', { by: '购买数量' })
  await app.seePage('/subcontracting/order/confirmOrder')
}

journey('preselects a new default address for the next order, not the address used last', async ({ app, mall }) => {
  await app.login('member')
  await buy(app)
  await app.see('武林广场')

  await app.open('/pages/address/list')
  await app.tap('默认', { by: '林晓（公司）' })
  await app.settle()
  await buy(app)
  await app.see('林晓（公司）')

  await app.open('/pages/address/list')
  await app.tap('编辑', { by: '林爸爸' })
  await app.tap('[role=switch]')
  await app.tap('提交')
  await app.seePage('/pages/address/list')
  await buy(app)
  await app.see('林爸爸')

  const setDefaultElsewhere = (name: string) => {
    for (const address of mall.addresses) if (address.memberId === 1) address.isDefault = address.memberName === name ? 1 : 0
  }
  setDefaultElsewhere('林晓（公司）')
  await buy(app)
  await app.see('林晓（公司）')

  // The address that was chosen for an order stays, although the default changes meanwhile.
  await app.tap('林晓（公司）')
  await app.tap('林爸爸')
  setDefaultElsewhere('林晓')
  await app.tap('林爸爸')
  await app.tap('编辑', { by: '林爸爸' })
  await app.tap('提交')
  await app.seePage('/pages/address/list')
  await app.back()
  await app.settle()
  await app.see('林爸爸')

  // An address that is chosen after another one has become the default also stays if the buyer goes back to the goods.
  await app.tap('林爸爸')
  await app.tap('默认', { by: '林爸爸' })
  await app.tap('林晓（公司）')
  await app.seePage('/subcontracting/order/confirmOrder')
  await app.back()
  await app.tap('立即购买')
  await app.tap('立即购买', { by: '购买数量' })
  await app.see('林晓（公司）')
})

journey('sends an order to a new address, although the buyer leaves the address book before it shows the address', async ({ app, mall }) => {
  await app.login('member')
  await buy(app)
  await app.tap('武林广场')
  await app.tap('新建收货地址')
  mall.next('memberAddress/list', { late: 3000 })
  await submitAddress(app, '李新', '13800000009')
  await expect.poll(() => app.page.url()).toContain('/pages/address/list')
  await app.back({ now: true })
  await app.see('李新')
})

journey('preselects the address used last, also after a purchase nearby', async ({ app }) => {
  await buyNow(app, known.goods.plain)
  await app.tap('武林广场')
  await app.tap('林晓（公司）')
  await app.see('林晓（公司）')

  await buy(app, known.goods.sameCityPlain)
  await buy(app)
  await app.see('林晓（公司）')
})

journey('loads the places on the map again after an error, and chooses none if the user goes back', async ({ app }) => {
  app.expectError(/502/)
  await app.login('member 2')
  await app.open('/pages/address/operate', { type: 'add' })
  // Without this error, the app would search again by itself as soon as the phone reports its position.
  await app.phone((phone) => void Object.defineProperty(phone, 'position', { get() { throw { code: 1 } } }))
  // A gateway error must not look like a search without results.
  await app.page.route('**/place/around*', (call) => call.fulfill({ status: 502, body: 'Bad Gateway' }))
  await app.tap('请选择收货地址')
  await app.see('重新加载')
  await app.page.unroute('**/place/around*')
  await app.tap('重新加载')
  await app.see('城市图书馆')
  await app.back()
  await app.see('请选择收货地址')
  expect(await app.path()).toBe('/pages/address/operate')
})

journey('keeps a typed address during a new login of the same member, but hides it from another member', async ({ app, mall }) => {
  const writeAs = async (member: number) => {
    await app.login(`member ${member}`)
    await app.open('/pages/address/operate', { type: 'edit', addressId: mall.addresses.find(({ memberId }) => memberId === member)!.addressId })
    await app.type('收货人', '半途而废')
    await app.endSession(member)
    await app.tap('提交')
  }
  await writeAs(1)
  await signIn(app, mall, 1)
  await app.seePage('/pages/address/operate')
  await app.see('半途而废')
  await app.tap('提交')
  await app.hear('修改成功！')
  expect(mall.addresses.some(({ memberName }) => memberName === '半途而废')).toBe(true)

  await writeAs(1)
  await signIn(app, mall, 3)
  await app.seePage('/pages/address/operate')
  await app.seeNot('半途而废')
})

journey('reports an address list that can\'t be reloaded after a change, and loads it on request', async ({ app }) => {
  app.expectError(/ERR_FAILED/)
  await app.login('member')
  await app.open('/pages/address/list')
  await app.tap('编辑')
  await app.type('收货人', '林小晓')
  await app.page.route(/memberAddress\/list/, (route) => route.abort())
  await app.tap('提交')
  await app.see('重新加载')
  await app.page.unroute(/memberAddress\/list/)
  await app.tap('重新加载')
  await app.see('林小晓')
  await app.seeNot('重新加载')
})

journey('saves an address once despite lost responses, and shows no form for one that can\'t be loaded', async ({ app, mall }) => {
  app.expectError(/ERR_/)
  const own = () => mall.addresses.filter(({ memberId }) => memberId === 1)
  const count = own().length
  await app.login('member')
  await app.open('/pages/address/list')
  await app.page.route('**/memberAddress/detail*', (route) => route.abort())
  await app.tap('编辑')
  await app.see('地址加载失败')
  expect(await app.page.getByText('提交').count()).toBe(0)
  await app.page.unroute('**/memberAddress/detail*')
  mall.next('memberAddress/detail', { late: 3000 })
  await app.tap('重新加载')
  await expect.poll(() => app.page.getByText('重新加载').count(), { timeout: 1000 }).toBe(0)
  await app.type('收货人', '读过的人')
  await app.back()

  await app.tap('新建收货地址')
  mall.next('memberAddress/add', { drop: true })
  await submitAddress(app, '陈小满', '0571-88001234')
  await app.hear('添加成功！')
  expect(own()).toHaveLength(count + 1)
  expect(own()[0]!.telMobile).toBe('0571-88001234')

  await app.seePage('/pages/address/list')
  await app.see('陈小满')
  mall.next('memberAddress/delete', { drop: true })
  await app.tap('删除', { by: '陈小满' })
  await app.page.getByRole('heading', { name: '8号楼808', level: 2 }).waitFor()
  await app.tap('确定')
  await app.seeNot('陈小满')
  expect(own()).toHaveLength(count)
})

journey('saves no address if the user goes back while the app is looking up its position', async ({ app, mall }) => {
  const address = mall.addresses.find(({ memberId }) => memberId === 1)!
  Object.assign(address, { latitude: '', longitude: '' })
  await app.login('member')
  await app.open('/pages/address/list')
  await app.tap('编辑', { by: address.memberName })
  await app.type('收货人', '半途而废')
  mall.next('map/v3/geocode/geo', { late: 3000 })
  const answer = app.page.waitForResponse(/geocode\/geo/)
  await app.tap('提交')
  await app.see('定位解析中')
  await app.back({ now: true })
  await (await answer).finished()
  await app.seePage('/pages/address/list')
  await app.page.waitForTimeout(500)
  expect(address.memberName).not.toBe('半途而废')
})

journey('reports that a nearby store delivers to none of the member\'s addresses', async ({ app, mall }) => {
  const storeId = known.stores.atTheCentre
  const { goodsId, products: [{ productId }] } = mall.goods.find((goods) => goods.storeId === storeId)!
  await app.login('member 8')
  await app.open('/subcontracting/order/confirmOrder', { ifcart: 2, numbers: 1, isVG: 1, storeId, goodsId, productId })
  await app.tap('新建收货地址')
  await app.see('当前收货地址不支持配送')
  await app.seeNot('还没有收货地址哦')
})
