export type TreeKey = number | string
export interface TreeNode { key: TreeKey, name: string, children: TreeNode[] }

/** Reads a tree whose records keep ids and names in fields of their own. */
export const nodesOf = (list: object[], key: string, name: string): TreeNode[] =>
  (list as Record<string, unknown>[]).map((row) => ({
    key: row[key] as TreeKey,
    name: String(row[name]),
    children: nodesOf(row.children as object[] | undefined ?? [], key, name),
  }))

const keysOf = (node: TreeNode): TreeKey[] => [node.key, ...node.children.flatMap(keysOf)]

/** The way down to a node, without itself. */
const above = (nodes: TreeNode[], key: TreeKey): TreeNode[] | undefined => {
  for (const node of nodes) {
    if (node.key === key) return []
    const rest = above(node.children, key)
    if (rest) return [node, ...rest]
  }
  return undefined
}

/** A tick counts for all that is below it, and a node whose children all have one has it too. In the order of the ticking. */
export const tick = (nodes: TreeNode[], checked: ReadonlySet<TreeKey>, node: TreeNode): Set<TreeKey> => {
  const next = new Set(checked)
  const set = (key: TreeKey, isOn: boolean) => isOn ? next.add(key) : next.delete(key)
  const isOn = !checked.has(node.key)
  for (const key of keysOf(node)) set(key, isOn)
  for (const parent of above(nodes, node.key)!.reverse()) set(parent.key, parent.children.every(({ key }) => next.has(key)))
  return next
}

export const isHalf = (node: TreeNode, checked: ReadonlySet<TreeKey>): boolean =>
  !checked.has(node.key) && node.children.some((child) => checked.has(child.key) || isHalf(child, checked))

/** What a choice comes down to: a node with a tick stands for its whole branch. */
export const whole = (nodes: TreeNode[], checked: ReadonlySet<TreeKey>): TreeNode[] => {
  const branches = (level: TreeNode[]): TreeNode[] => level.flatMap((node) => checked.has(node.key) ? [node] : branches(node.children))
  const order = [...checked]
  return branches(nodes).sort((one, other) => order.indexOf(one.key) - order.indexOf(other.key))
}

/** "first-second-third" for each ticked node of the third level. */
export const thirdLevelPaths = (nodes: TreeNode[], checked: ReadonlySet<TreeKey>) =>
  nodes.flatMap((first) => first.children.flatMap((second) => second.children
    .filter(({ key }) => checked.has(key))
    .map(({ key }) => `${first.key}-${second.key}-${key}`)))
