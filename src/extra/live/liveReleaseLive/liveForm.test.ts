import { expect, it } from 'vitest'
import { faultOf, type LiveForm } from './liveForm'

const now = new Date(2026, 0, 5, 20, 0, 0).getTime()
const whole: LiveForm = { live_name: '新品', cover: { url: '', path: 'a.jpg' }, selectLabel: { labelId: 1, labelName: '美食' }, selectTimes: '2026-01-05 20:00:00', live_notice: '见' }

it.each<[Partial<LiveForm>, string]>([
  [{}, ''],
  [{ live_name: '  ', cover: undefined }, '请输入标题'],
  [{ cover: undefined, selectLabel: undefined }, '请上传封面图片'],
  [{ selectLabel: undefined, selectTimes: '' }, '请选择直播标签'],
  [{ selectTimes: '' }, '请选择直播时间'],
  [{ selectTimes: '2026-01-05 19:59:59', live_notice: '' }, '选择的直播时间小于当前时间'],
  [{ live_notice: '' }, '请填写直播公告'],
])('reports the first mistake in the form with %o: "%s"', (own, fault) => expect(faultOf({ ...whole, ...own }, now)).toBe(fault))
