import type { App } from './app'

/** Fills in and submits the open form for a new address. `place` is a place on the map; by default, the nearest one is taken. */
export const submitAddress = async (app: App, memberName: string, telMobile: string, place?: string) => {
  await app.tap('请选择收货地址')
  if (place) await app.tap(place)
  await app.tap('确定')
  await app.type('门牌号', '8号楼808')
  await app.type('收货人', memberName)
  await app.type('联系电话', telMobile)
  await app.tap('提交')
}
