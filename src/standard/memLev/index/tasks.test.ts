import { expect, test } from 'vitest'
import { mi_list } from './tasks'

const settings = {
  task_complete_info_enabled: '1', task_complete_info_growth_value: '50',
  task_purchase_enabled: '0',
  task_comment_enabled: '1', task_comment_growth_value: '5', task_comment_every: '2',
  task_login_enabled: '1', task_login_growth_value: '1',
  task_sign_enabled: '1', task_sign_growth_value: '3',
}

test.each([
  [{ isInfoCompleted: false, isSignCompleted: false }, ['完善信息 false /pages/user/info', '发布评价 false /subcontracting/order/list?state=5', '登录 true /pages/index/index', '签到 false /standard/signIn/signIn']],
  [{ isInfoCompleted: true, isSignCompleted: true }, ['发布评价 false /subcontracting/order/list?state=5', '登录 true /pages/index/index', '签到 true /pages/index/index']],
])('lists the enabled tasks for a member with %j', (member, expected) => {
  const tasks = mi_list(member, settings)
  expect(tasks.map(({ name, isDone, path }) => `${name} ${isDone} ${path}`)).toEqual(expected)
  expect(tasks.find(({ name }) => name === '发布评价')!.text).toBe('每发布2条优质评价，获得5点成长值')
})
