import type { MemberLevelInfo } from '@/api/membership'
import { L } from '@/utils/base'

/** A task that earns growth value, which leads to a higher member level. */
export interface GrowthTask { name: string, text: string, icon: string, isDone: boolean, path: string }

const home = '/pages/index/index'

/** Names of the settings for the tasks. `enabled`: whether a task is on. `growth_value`: growth value that the task earns. `every`: money to spend, or number of reviews to write, to earn it once. */
export const set_str = [
  'task_complete_info_enabled', 'task_complete_info_growth_value',
  'task_purchase_enabled', 'task_purchase_growth_value', 'task_purchase_every',
  'task_comment_enabled', 'task_comment_growth_value', 'task_comment_every',
  'task_login_enabled', 'task_login_growth_value',
  'task_sign_enabled', 'task_sign_growth_value',
] as const

type Settings = Partial<Record<typeof set_str[number], string>>

/** Tasks that the mall offers the member, in the order of the page. */
export const mi_list = ({ isInfoCompleted, isSignCompleted }: Pick<MemberLevelInfo, 'isInfoCompleted' | 'isSignCompleted'>, settings: Settings): GrowthTask[] => {
  const task = (key: 'complete_info' | 'purchase' | 'comment' | 'login' | 'sign', name: string, text: string, icon: string, path: string, isDone = false) => {
    const every = key === 'purchase' || key === 'comment' ? settings[`task_${key}_every`] : ''
    const filled = L(text).replace('$1', settings[`task_${key}_growth_value`] ?? '').replace('$2', every ?? '')
    return Number(settings[`task_${key}_enabled`]) === 1 ? [{ name: L(name), text: filled, icon, isDone, path }] : []
  }
  return [
    ...isInfoCompleted ? [] : task('complete_info', '完善信息', '完成后获得$1点成长值', 'iconwanshanxinxi', '/pages/user/info'),
    ...task('purchase', '购买商品', '每消费$2元，获得$1点成长值', 'icongoumaishangpin', home),
    ...task('comment', '发布评价', '每发布$2条优质评价，获得$1点成长值', 'iconfabupinglun', '/subcontracting/order/list?state=5'),
    ...task('login', '登录', '每日登录可获得$1点成长值', 'icondenglu', home, true),
    ...task('sign', '签到', '每日签到可获得$1点成长值', 'iconqiandao', isSignCompleted ? home : '/standard/signIn/signIn', isSignCompleted),
  ]
}
