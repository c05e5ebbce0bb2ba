import { refuse, type Context } from '../answer'
import type { Mall } from '../mall'
import type { Member, Vendor } from '../records'
import { seedVendors } from './accounts'

declare module '../mall' {
  interface Mall { vendors: Vendor[] }
}

export const seed = (mall: Mall) => void (mall.vendors = seedVendors())

/** The member's seller account. Members without one get an empty account, with which they can apply for a store. */
export const vendorOf = (mall: Mall, { memberId }: Member): Vendor => {
  const known = mall.vendors.find((vendor) => vendor.memberId === memberId)
  if (known) return known
  const vendor: Vendor = { vendorId: 100 + memberId, memberId, resources: '', applyState: 0 }
  mall.vendors.push(vendor)
  return vendor
}

const resourceList = (resources: string) => resources.split(' ').filter(Boolean).map((text) => {
  const [menu, actions] = text.split(':')
  return { frontPath: `/${menu}`, children: actions?.split(',').map((action) => ({ frontPath: `/${menu}/${action}` })) ?? [] }
})

/** Fields about the seller in a login response. */
export const identityOf = ({ stores }: Mall, vendor: Vendor) => {
  const store = stores.find(({ storeId }) => storeId === vendor.storeId)
  return {
    vendorId: vendor.vendorId,
    resourceList: resourceList(vendor.resources),
    ...vendor.applyState !== undefined && { applyState: vendor.applyState },
    ...store && { storeId: store.storeId, storeName: store.storeName, shopType: store.shopType },
    ...vendor.pointIds && { pointId: vendor.pointIds[0], pickup: !vendor.staysSeller, pickupList: vendor.pointIds.map((pointId) => ({ pointId })) },
  }
}

/** Whether the seller has this permission. The app hides what is not allowed, and the server refuses it. */
export const isAllowed = ({ resources }: Vendor, menu: string, action?: string) =>
  resourceList(resources).some(({ frontPath, children }) =>
    frontPath === `/${menu}` && (!action || children.some((child) => child.frontPath === `/${menu}/${action}`)))

export const ownStore = ({ mall, seller }: Context) => mall.stores.find(({ storeId }) => storeId === seller.storeId) ?? refuse('店铺不存在')
