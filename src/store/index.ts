import { createPinia, defineStore, setActivePinia } from 'pinia'
import { events, removeTabBadge, setTabBadge, storage } from '@/shell'
import {
  hasStore, roleOf, SuperState, withTokens,
  type ChatBaseInfo, type HomeShopType, type LoginAnswer, type Role, type SessionUser, type ShopSetting, type UserCenterData,
} from './session'
import { ofMember } from './stored'

export type * from './session'
export { SuperState }
export type StyleVariables = Record<string, string>

/** Activated in this file, because some modules use the Pinia store outside of components. */
export const pinia = createPinia()
setActivePinia(pinia)

const mineTab = 4

const storedStyle = () => {
  const style = storage.get<StyleVariables>('x_diyStyle')
  return style && !Array.isArray(style) && style['--color_main'] ? style : {}
}
const asHomeType = (value: unknown): HomeShopType => Number(value) === 2 ? 2 : 1

export const showMineBadge = (count: unknown) => {
  const number = Number(count)
  if (number > 0) setTabBadge(mineTab, String(number))
  else removeTabBadge(mineTab)
}

export const useStore = defineStore('main', {
  state: () => ({
    /** Increases with every login, role switch and logout. Responses to requests from an earlier session are ignored. */
    loginSessionVersion: 0,
    userInfo: storage.get<SessionUser>('userInfo') || {} as SessionUser,
    userCenterData: storage.get<UserCenterData>('userCenterData') || {} as UserCenterData,
    cartData: undefined as unknown,
    /** The cart that the cart page shows: the latest one that the buyer has chosen or filled. Undefined until then. */
    cartScene: undefined as 'normal' | 'o2o' | undefined,
    chatBaseInfo: storage.get<ChatBaseInfo>('chatBaseInfo') || {} as ChatBaseInfo,
    memberConfig: {} as Record<string, string>,
    x_diyStyle: storedStyle(),
    msgNumState: 0,
    shopSetting: storage.get<ShopSetting>('shopSetting') || {} as ShopSetting,
    homeShopType: asHomeType(storage.get('homeShopType')),
  }),

  getters: {
    /** Somebody is logged in, as a member or as a seller. */
    hasLogin: ({ userInfo }) => Object.keys(userInfo).length > 0,
    /** The user can buy, follow and comment. */
    isMember: ({ userInfo }) => Boolean(userInfo.member_access_token),
    /** The member's id. After a login, it is known before the member's data have loaded. */
    memberId: ({ userInfo, userCenterData }) => userCenterData.memberId ?? userInfo.memberId,
    /** The user has a paid membership. */
    isSuper: ({ userCenterData }) => userCenterData.isSuper === SuperState.Active,
    /** The user's account has a store: only the sellers' pages are open to it. */
    isSeller: ({ userInfo }) => hasStore(userInfo),
  },

  actions: {
    login(answer: LoginAnswer) {
      const before = this.userInfo.memberId
      // An invitation leads to the registration although another member is still logged in.
      if (before && answer.memberId && String(before) !== String(answer.memberId)) this.logout()
      this.loginSessionVersion += 1
      this.saveUser(withTokens(this.userInfo, answer, roleOf(answer)))
      events.emit('session:started', this.userInfo)
    },

    /** Stores refreshed tokens of one role. Requests under way stay valid. */
    updateToken({ role, access_token, refresh_token }: { role?: Role, access_token?: string, refresh_token?: string }) {
      if (!role) return
      const user = { ...this.userInfo }
      if (access_token) {
        user[`${role}_access_token`] = access_token
        user[`${role}_token_time`] = Date.now()
      }
      if (refresh_token) user[`${role}_refresh_token`] = refresh_token
      this.saveUser(user)
    },

    /** Switches the user to the other role: buyer or seller. */
    loginRole(answer: LoginAnswer & { role: Role }) {
      this.loginSessionVersion += 1
      const user = { ...withTokens(this.userInfo, answer, answer.role), role: answer.role }
      storage.set('kvr_login_time', Date.now())
      this.saveUser(user)
      events.emit('session:switched', user)
    },

    logout() {
      const { userInfo } = this
      this.loginSessionVersion += 1
      this.userInfo = {}
      this.userCenterData = {}
      this.cartData = undefined
      this.chatBaseInfo = {}
      ofMember.forEach(storage.remove)
      removeTabBadge(mineTab)
      events.emit('session:ended', userInfo)
    },

    saveUser(user: SessionUser) {
      this.userInfo = user
      storage.set('userInfo', user)
    },

    setUserCenterData(data: UserCenterData) {
      this.userCenterData = data
      storage.set('userCenterData', data)
      if ('myTabBadgeCount' in data) showMineBadge(data.myTabBadgeCount)
    },

    operateCartData(cart: unknown) {
      this.cartData = cart
    },

    saveChatBaseInfo(info: ChatBaseInfo) {
      this.chatBaseInfo = info
      storage.set('chatBaseInfo', info)
    },

    saveMemberConfig(values: Record<string, string>) {
      Object.assign(this.memberConfig, values)
    },

    saveShopSetting(update: (old: ShopSetting) => ShopSetting) {
      this.shopSetting = update(this.shopSetting)
      storage.set('shopSetting', this.shopSetting)
    },

    saveDiyStyle(style: StyleVariables) {
      this.x_diyStyle = style
      storage.set('x_diyStyle', style)
    },

    setMsgNum(count: number) {
      this.msgNumState = count
    },

    setHomeShopType(type: number | string) {
      this.homeShopType = asHomeType(type)
      storage.set('homeShopType', this.homeShopType)
    },
  },
})
