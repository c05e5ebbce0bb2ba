import { AnswerState } from '@/api/codes/answer'
import { refuse, told, type Context, type Endpoints } from '../answer'
import type { Member } from '../records'
import { checkCaptcha, checkSmsCode } from './codes'
import { logIn, memberWithMobile, register } from './login'

type Provider = 'wechat' | 'apple'

/** Reads the account id from a login code. WeChat's codes consist of the account id and a number, because each code is used only once. */
const accountOf = (provider: Provider, { code, identityToken }: Record<string, string>) =>
  (provider === 'wechat' ? code?.replace(/-\d+$/, '') : identityToken) || refuse('授权失败，请重试')

/** Logs in with a WeChat or Apple account. An unknown account gets a key, with which the app first binds a phone number. */
const signIn = (provider: Provider) => (context: Context) => {
  const account = accountOf(provider, context.data)
  const member = context.mall.members.find((row) => row[provider] === account)
  return member ? logIn(context, member) : { redirect: true, bindKey: `${provider}:${account}` }
}

/** Returns the phone number in the request if its SMS code is correct. */
const provenPhone = (context: Context) => {
  const { mall, data } = context
  checkCaptcha(context)
  checkSmsCode(data.smsCode)
  if (memberWithMobile(mall, data.mobile)) refuse('该手机号已绑定其他账号', AnswerState.ContactTaken)
  return data.mobile
}

const bind = (context: Context, member: Member) => {
  Object.assign(member, { memberMobile: provenPhone(context), mustBindMobile: false })
  return logIn(context, member)
}

/** Registers a new member for the WeChat or Apple account in `bindKey`. Without a key, binds the phone number to the logged-in member. */
const bindMobile = (context: Context) => {
  const [provider, account] = (context.data.bindKey ?? '').split(':')
  return account ? logIn(context, register(context, provenPhone(context), { [provider]: account }), true) : bind(context, context.member)
}

const tie = (provider: Provider) => ({ mall, member, data }: Context) => {
  const account = accountOf(provider, data)
  if (mall.members.some((row) => row[provider] === account && row !== member)) refuse('该账号已绑定其他会员')
  member[provider] = account
  return told('绑定成功')
}

const untie = (provider: Provider) => ({ member }: Context) => {
  if (!member.memberMobile) refuse('请先绑定手机号', AnswerState.PhoneNeeded, { needBindMobile: true })
  member[provider] = undefined
  return told('解绑成功')
}

export const endpoints: Endpoints = {
  'POST v3/member/front/login/wechat/login': signIn('wechat'),
  'POST v3/member/front/login/apple/login': signIn('apple'),
  'POST v3/member/front/login/wechat/bindMobile': bindMobile,
  'POST v3/member/front/login/apple/bindMobile': bindMobile,
  'POST v3/member/front/login/wechat/bindMobile2': (context) =>
    bind(context, context.mall.phoneless.get(context.data.u) ?? refuse('登录已过期，请重新登录')),

  'GET v3/member/front/login/thirdParty/list': ({ member }) => ({
    bindings: (['wechat', 'apple'] as const).map((provider) => ({
      provider: provider.toUpperCase(),
      name: '',
      enabled: true,
      bound: Boolean(member[provider]),
      canBind: !member[provider],
      // Undefined if the member must bind a phone number first.
      canUnbind: member[provider] && member.memberMobile ? true : undefined,
    })),
  }),
  'POST v3/member/front/login/thirdParty/wechat/bind': tie('wechat'),
  'POST v3/member/front/login/thirdParty/apple/bind': tie('apple'),
  'POST v3/member/front/login/thirdParty/wechat/unbind': untie('wechat'),
  'POST v3/member/front/login/thirdParty/apple/unbind': untie('apple'),

  'POST v3/member/front/login/wechat/getOpenId': ({ data }) => accountOf('wechat', data),
  'GET v3/member/front/login/wxjsConf': ({ now }) => ({ appId: 'demo', timestamp: Math.floor(now / 1000), nonceStr: 'demo', signature: 'demo' }),
}
