import type { Actions } from '../mall'
import { minute } from '../time'
import { endTokens } from '../tokens'

const newer = { package: ['package_edition', '9.0.0'], hot: ['hot_edition', '999999'] }

/** Actions on the page "/demo" that change the time, sessions and settings, or make requests fail. */
export const actions: Actions = {
  advance: {
    label: '时间前进（分钟）',
    fields: { minutes: '61' },
    run: ({ clock }, { minutes }) => clock.advance(Number(minutes) * minute),
  },
  reset: { label: '恢复初始数据（所有人退出登录）', run: (mall) => mall.reset() },
  endSession: {
    label: '让会员的登录失效（全部令牌）',
    fields: { memberId: '1' },
    run: (mall, fields) => endTokens(mall, ({ memberId }) => memberId === Number(fields.memberId)),
  },
  endAccess: {
    label: '让会员的访问令牌失效（可续期）',
    fields: { memberId: '1' },
    run: (mall, fields) => endTokens(mall, ({ memberId, kind }) => kind === 'access' && memberId === Number(fields.memberId)),
  },
  refuseRefresh: {
    label: '拒绝下一次续期（266 或 255）',
    fields: { state: '266' },
    run: (mall, { state }) => mall.next('/oauth/token', { state: Number(state), msg: '登录已过期，请重新登录', data: { grant_type: 'refresh_token' } }),
  },
  refuse: {
    label: '下一次调用返回指定状态',
    fields: { path: 'v3/business/front/cart/add', state: '255', msg: '系统繁忙，请稍后再试' },
    run: (mall, { path, state, msg }) => mall.next(path, { state: Number(state), msg }),
  },
  late: {
    label: '下一次调用延迟返回（毫秒）',
    fields: { path: 'v3/business/front/cart/add', ms: '5000' },
    run: (mall, { path, ms }) => mall.next(path, { late: Number(ms) }),
  },
  drop: {
    label: '下一次调用断开连接（已执行，无返回）',
    fields: { path: 'v3/business/front/orderPay/doPay' },
    run: (mall, { path }) => mall.next(path, { drop: true }),
  },
  set: {
    label: '修改设置',
    fields: { name: 'o2o_is_enable', value: '0' },
    run: ({ settings }, { name, value }) => void (settings[name] = value),
  },
  offerUpdate: {
    label: '发布新版本（package 整包，hot 热更新）',
    fields: { kind: 'hot' },
    run: ({ settings }, { kind }) => {
      const [name, edition] = newer[kind as keyof typeof newer]
      for (const system of ['android', 'ios']) settings[`app_${system}_${name}`] = edition
    },
  },
}
