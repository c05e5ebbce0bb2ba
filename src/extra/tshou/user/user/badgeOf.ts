import type { Id } from '@/api/goods'
import { asset } from '@/utils/imageUrl'

const badges = ['brown', 'silver', 'gold']

/** The badge of a promoter's grade, 1 to 10. */
export const badgeOf = (gradeId: Id | undefined) => asset(`tshou/tsv_${badges[Number(gradeId) - 1] ?? 'gold'}.png`)
