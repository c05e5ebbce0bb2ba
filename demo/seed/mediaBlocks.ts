import type { Mall } from '../mall'
import { liveQueue, liveRow, workRow } from '../rules/media'
import { block } from './decoration'

/** Live rooms and works as the office's editor copies them into a block. */
export const liveBlock = (mall: Mall, title: string, show_style: 'one' | 'two', shopType = 1) =>
  block('live', { title, show_style, border_radius: 10, data: { info: liveQueue(mall, shopType).slice(0, 6).map((live) => liveRow(mall, live)) } })

export const workBlock = (mall: Mall, title: string, show_style: 'one' | 'two' | 'three' | 'four' | 'five', videoIds: number[]) =>
  block('svideo', {
    title,
    show_style,
    border_radius: 10,
    data: {
      info: mall.works.filter(({ videoId }) => videoIds.includes(videoId)).map((work) => ({ ...workRow(mall, work), labelId: work.labelId })),
    },
  })
