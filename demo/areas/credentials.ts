import { AnswerState } from '@/api/codes/answer'
import { refuse, told, type Context, type Endpoints } from '../answer'
import type { Mall } from '../mall'
import type { Member } from '../records'
import { checkMailCode, checkSmsCode } from './codes'
import { isPassword } from './login'

type Contact = 'memberMobile' | 'memberEmail'
type Password = 'loginPassword' | 'payPassword'

declare module '../mall' {
  interface Mall {
    /** Members who have just verified their phone number or e-mail address, which allows them to change it. */
    proven: Map<Member, Contact>
  }
}

export const seed = (mall: Mall) => void (mall.proven = new Map())

const names: Record<Contact, string> = { memberMobile: '手机号', memberEmail: '邮箱' }

const checkCode = (contact: Contact, { smsCode, emailCode }: Record<string, string>) =>
  contact === 'memberMobile' ? checkSmsCode(smsCode) : checkMailCode(emailCode)

const sendVerifyCode = ({ mall, member, data }: Context) => {
  const contact = data.verifyType === '2' ? 'memberMobile' : 'memberEmail'
  if (!data.verifyAddr) refuse(`请先绑定${names[contact]}`)
  if (data.changeType === 'new' && mall.proven.get(member) !== contact) refuse('请先进行身份验证', AnswerState.ContactUnverified)
  return told('验证码已发送')
}

const prove = (contact: Contact) => ({ mall, member, data }: Context) => {
  checkCode(contact, data)
  if (data[contact] !== member[contact]) refuse(`${names[contact]}不正确`)
  mall.proven.set(member, contact)
  return told('验证成功')
}

/** Binds a phone number or e-mail address. If another account has it, that account loses it once the user confirms. */
const change = (contact: Contact) => ({ mall, member, data }: Context) => {
  checkCode(contact, data)
  if (member[contact] && mall.proven.get(member) !== contact) refuse('请先进行身份验证')
  const holder = mall.members.find((other) => other !== member && other[contact] === data[contact])
  if (holder && data.isUnbound !== '1') refuse(`该${names[contact]}已绑定其他账号，继续绑定将与原账号解绑`, AnswerState.ContactTaken)
  if (holder) holder[contact] = ''
  member[contact] = data[contact]
  mall.proven.delete(member)
  return told('绑定成功')
}

const decoded = (password: string) => Buffer.from(password, 'base64').toString()

const setByCode = (kind: Password, field: string) => ({ member, data }: Context) => {
  checkSmsCode(data.verifyCode)
  if (!member.memberMobile || data.memberMobile !== member.memberMobile) refuse('手机号不正确')
  member[kind] = decoded(data[field])
  return told('设置成功')
}

const changeByOld = (kind: Password, oldField: string, field: string) => ({ member, data }: Context) => {
  if (!isPassword(data[oldField], member[kind])) refuse('旧密码错误')
  member[kind] = decoded(data[field])
  return told('修改成功')
}

/** Endpoints to change a member's phone number, e-mail address and passwords. */
export const endpoints: Endpoints = {
  'GET v3/msg/front/commons/sendVerifyCode': sendVerifyCode,
  'POST v3/member/front/memberPassword/verifyOldMobile': prove('memberMobile'),
  'POST v3/member/front/memberPassword/verifyOldEmail': prove('memberEmail'),
  'POST v3/member/front/memberPassword/editMobile': change('memberMobile'),
  'POST v3/member/front/memberPassword/editEmail': change('memberEmail'),
  'POST v3/member/front/memberPassword/addLoginPwd': setByCode('loginPassword', 'loginPwd'),
  'POST v3/member/front/memberPassword/addPayPwd': setByCode('payPassword', 'payPwd'),
  'POST v3/member/front/memberPassword/editLoginPwd': changeByOld('loginPassword', 'oldLoginPwd', 'loginPwd'),
  'POST v3/member/front/memberPassword/editPayPwd': changeByOld('payPassword', 'oldPayPwd', 'payPwd'),
}
