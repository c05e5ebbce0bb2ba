import { goBack, replacePage, stack, useMove } from '@/shell'

const authorPage = 'extra/user/my'

/** Leaves the calling page for the author's own one that it was opened from. */
export const useAuthorReturn = () => {
  const move = useMove()
  return (after: number) => move(() => {
    // Another author's may lie further down.
    const place = stack.map(({ route }) => route).lastIndexOf(authorPage)
    if (stack.length > 1) goBack(stack.length - 1 - Math.max(place, 0))
    else replacePage(`/${authorPage}`)
  }, after)
}
