export type TreeKey = number | string
export interface TreeNode { key: TreeKey, name: string, children: TreeNode[] }

/** Converts a tree of records to nodes. `key` is the name of the field with a record's id, and `name` the name of the field with its text. */
export const nodesOf = (list: object[], key: string, name: string): TreeNode[] =>
  (list as Record<string, unknown>[]).map((row) => ({
    key: row[key] as TreeKey,
    name: String(row[name]),
    children: nodesOf(row.children as object[] | undefined ?? [], key, name),
  }))

const keysOf = (node: TreeNode): TreeKey[] => [node.key, ...node.children.flatMap(keysOf)]

/** Ancestors of a node, from the top level down. */
const above = (nodes: TreeNode[], key: TreeKey): TreeNode[] | undefined => {
  for (const node of nodes) {
    if (node.key === key) return []
    const rest = above(node.children, key)
    if (rest) return [node, ...rest]
  }
  return undefined
}

/** Toggles a node and all nodes below it. A parent is ticked when all its children are. The result keeps the order of ticking. */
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

/** Ticked nodes without a ticked parent, in the order of ticking. Each of them stands for all nodes below it, too. */
export const whole = (nodes: TreeNode[], checked: ReadonlySet<TreeKey>): TreeNode[] => {
  const branches = (level: TreeNode[]): TreeNode[] => level.flatMap((node) => checked.has(node.key) ? [node] : branches(node.children))
  const order = [...checked]
  return branches(nodes).sort((one, other) => order.indexOf(one.key) - order.indexOf(other.key))
}

/** Paths of the ticked nodes on the third level, such as "1-12-105". */
export const thirdLevelPaths = (nodes: TreeNode[], checked: ReadonlySet<TreeKey>) =>
  nodes.flatMap((first) => first.children.flatMap((second) => second.children
    .filter(({ key }) => checked.has(key))
    .map(({ key }) => `${first.key}-${second.key}-${key}`)))
