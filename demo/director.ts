import { refuse } from './answer'
import { areas } from './areas'
import { accounts, password } from './areas/accounts'
import { smsCode } from './areas/codes'
import type { Actions, Mall } from './mall'
import { timeText } from './time'

const allActions = (): Actions => Object.assign({}, ...areas.map(({ actions }) => actions))

export const act = (mall: Mall, name: string, fields: Record<string, string> = {}) => {
  const action = allActions()[name] ?? refuse(`没有「${name}」这个动作`)
  return action.run(mall, { ...action.fields, ...fields })
}

const escaped = (text: string) => text.replace(/[&<>"]/g, (sign) => `&#${sign.charCodeAt(0)};`)

const form = ([name, { label, fields = {} }]: [string, Actions[string]]) => `
<form data-action="${name}">
  <b>${escaped(label)}</b>
  ${Object.entries(fields).map(([field, value]) => `<label>${field} <input name="${field}" value="${escaped(value)}"></label>`).join('')}
  <button>执行</button> <output></output>
</form>`

const login = ([id, { memberMobile, memberName, memberNickName, note }]: [string, typeof accounts[number]]) =>
  `<tr><td>${memberMobile === '' ? memberName : `138${id.padStart(8, '0')}`}<td>${memberNickName}<td>${note}`

export const directorPage = (mall: Mall) => `<!doctype html>
<html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>Lumenda 演示台</title>
<style>
  body { max-width: 720px; margin: auto; padding: 16px; font: 15px/1.6 system-ui; color: #223; background: #f5f7f6 }
  form, table { display: block; margin: 12px 0; padding: 12px 16px; border-radius: 12px; background: #fff }
  b, label { display: block } td { padding-right: 16px }
  input { width: 60%; padding: 4px 8px; border: 1px solid #cdd; border-radius: 6px; font: inherit }
  button { margin-top: 8px; padding: 4px 20px; border: 0; border-radius: 16px; color: #fff; background: #58c144; font: inherit }
</style>
<h1>Lumenda 演示台</h1>
<p>商城时间 ${timeText(mall.clock.now())}。所有账号的密码：${password}，短信验证码：${smsCode}</p>
<table>${Object.entries(accounts).map(login).join('')}</table>
${Object.entries(allActions()).map(form).join('')}
<script>
  document.onsubmit = async (event) => {
    event.preventDefault()
    const { target } = event
    const answer = await fetch('/demo/' + target.dataset.action, { method: 'POST', body: new URLSearchParams(new FormData(target)) })
    const { msg, data } = await answer.json()
    target.querySelector('output').textContent = data ? JSON.stringify(data) : msg
  }
</script>`
