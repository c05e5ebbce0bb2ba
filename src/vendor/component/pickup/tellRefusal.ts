import { isPointClosed } from '@/api/pickup'
import { msg } from '@/utils/common'
import type { Answer } from '@/utils/request'

/** Tells why the mall has refused; that the pickup point has been closed is the host's to tell. */
export const tellRefusal = (onClosedPoint: () => void) => (answer: Answer) => isPointClosed(answer) ? onClosedPoint() : msg(answer.msg)
