export interface LinedCart<Line> { storeCartGroupList?: { promotionCartGroupList?: { cartList?: Line[] }[] }[] }

/** All lines of a member's or a guest's cart. */
export const linesOf = <Line>(cart: LinedCart<Line> | undefined): Line[] => (cart?.storeCartGroupList ?? [])
  .flatMap(({ promotionCartGroupList = [] }) => promotionCartGroupList)
  .flatMap(({ cartList = [] }) => cartList)
