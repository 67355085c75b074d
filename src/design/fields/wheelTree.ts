export type PickerItem = {value: string; children?: PickerItem[]}
export type PickerItemTree = PickerItem[]

/** Texts, numbers, or objects whose keys are options and whose values are the options below them. */
type PickerData = (string | number | {[value: string]: PickerData})[]

export function pickerTree(data: PickerData): PickerItemTree {
  return data.flatMap(entry =>
    typeof entry === 'object'
      ? Object.entries(entry).map(([value, below]) => ({value, children: pickerTree(below)}))
      : [{value: String(entry)}],
  )
}

/** Returns the number of columns. */
function depthOf(tree: PickerItemTree): number {
  return tree.length === 0 ? 0 : 1 + Math.max(...tree.map(item => depthOf(item.children ?? [])))
}

/** Returns the options of each column for the selection to its left. */
export function wheelColumns(tree: PickerItemTree, selecteds: number[]): PickerItem[][] {
  let items = tree
  return Array.from({length: depthOf(tree)}, (_, column) => {
    const offered = items
    items = offered[selecteds[column] ?? 0]?.children ?? []
    return offered
  })
}

/** Selects a row in one column. Columns to its right return to their first row, or keep theirs if it still exists. */
export function choose(tree: PickerItemTree, selecteds: number[], column: number, row: number, changeToFirst: boolean) {
  const chosen = selecteds.map((index, other) => (other === column ? row : changeToFirst && other > column ? 0 : index))
  return withinWheels(tree, chosen)
}

export function withinWheels(tree: PickerItemTree, selecteds: number[]) {
  const fitting = Array.from({length: depthOf(tree)}, (_, column) => selecteds[column] ?? 0)
  for (const column of fitting.keys()) {
    const offered = wheelColumns(tree, fitting)[column]?.length ?? 0
    fitting[column] = Math.max(0, Math.min(fitting[column] ?? 0, offered - 1))
  }
  return fitting
}
