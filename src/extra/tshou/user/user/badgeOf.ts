import type { Id } from '@/api/goods'
import config from '@/config'

const badges = ['brown', 'silver', 'gold']

/** The badge of a promoter's grade, 1 to 10. */
export const badgeOf = (gradeId: Id | undefined) => `${config.imgUrl}tshou/tsv_${badges[Number(gradeId) - 1] ?? 'gold'}.png`
