import { isPointClosed } from '@/api/pickup'
import { msg } from '@/utils/common'
import type { Answer } from '@/utils/request'

/** Shows the server's error message. When the pickup point was closed, `onClosedPoint` runs instead. */
export const tellRefusal = (onClosedPoint: () => void) => (answer: Answer) => isPointClosed(answer) ? onClosedPoint() : msg(answer.msg)
