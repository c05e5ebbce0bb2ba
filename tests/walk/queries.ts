import { known } from '../../demo/seed/known'

/** What a page must be told to show something: the query that other pages open it with. */
export const queries: Record<string, Record<string, string | number>> = {
  '/standard/product/detail': known.goods.memberLimited,
}

/** They show nothing but what the page before them has prepared. */
export const mayBeEmpty = ['/pages/public/appUpdate']
