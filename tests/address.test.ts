import { expect } from 'vitest'
import { journey } from './journey'
import { signIn } from './signIn'

journey('a new buyer writes an address, chosen on the map, and changes it', async ({ app, mall }) => {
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
  await app.type('门牌号', '8号楼,808')
  await app.type('收货人', '陈小满')
  await app.type('联系电话', '13912345678')
  await app.tap('提交')
  await app.tap('提交', { now: true }).catch(() => {})
  await app.seePage('/pages/address/list')
  await app.see('陈小满')
  expect(own()).toMatchObject([{ detailAddress: '8号楼,808', provinceCode: '330000', isDefault: 0 }])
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

journey('closing the map, or the phone\'s back key in it, changes nothing', async ({ app }) => {
  await app.login('member 2')
  await app.open('/pages/address/operate', { type: 'add' })
  await app.tap('请选择收货地址')
  await app.see('城市图书馆')
  await app.back()
  await app.see('请选择收货地址')
  expect(await app.path()).toBe('/pages/address/operate')
})

journey('who must log in again in the midst of a form finds what was typed; another member doesn\'t', async ({ app, mall, demo }) => {
  const writeAs = async (member: number) => {
    await app.login(`member ${member}`)
    await app.open('/pages/address/operate', { type: 'edit', addressId: mall.addresses.find(({ memberId }) => memberId === member)!.addressId })
    await app.type('收货人', '半途而废')
    await demo.act('endSession', { memberId: String(member) })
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
