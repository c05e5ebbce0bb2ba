import { goBack, replacePage, stack, useMove } from '@/shell'

const authorPage = 'extra/user/my'

/** Goes back from the calling page to the author's page that it was opened from. */
export const useAuthorReturn = () => {
  const move = useMove()
  return (after: number) => move(() => {
    // The topmost author page. The page of another author may be open below.
    const place = stack.map(({ route }) => route).lastIndexOf(authorPage)
    if (stack.length > 1) goBack(stack.length - 1 - Math.max(place, 0))
    else replacePage(`/${authorPage}`)
  }, after)
}
