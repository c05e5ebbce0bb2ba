/** Name of ordered goods with their specs, such as "羊毛大衣 驼色 M": an order may contain several sizes of the same goods. */
export const nameWithSpecs = ({ goodsName, specValues }: { goodsName: string, specValues?: string }) => [goodsName, specValues].filter(Boolean).join(' ')
