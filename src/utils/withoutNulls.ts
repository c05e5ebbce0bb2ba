type Part = Record<string, unknown>

/**
 * Takes the nulls out of what a server has sent: one stands for an empty list in a field that is named as one
 * (`list`, `goodsList`), and for a field that is absent everywhere else. Changes the record itself, which nobody else holds yet.
 */
export const withoutNulls = <Data>(data: Data): Data => {
  const part = data as Part
  for (const name in part) {
    const value = part[name]
    if (value === null) part[name] = /list$/i.test(name) ? [] : undefined
    else if (typeof value === 'object') withoutNulls(value)
  }
  return data
}
