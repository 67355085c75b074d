/** Returns the first entry of each key: services may list the same thing twice. */
export function withoutRepetitions<Item>(items: Item[], keyOf: (item: Item) => unknown): Item[] {
  const seen = new Set<unknown>()
  return items.filter(item => {
    const key = keyOf(item)
    return !seen.has(key) && seen.add(key)
  })
}

/**
 * Returns a key for each entry, also when some have the same one: with equal keys, React keeps rows of entries that are
 * gone. Where it is unique, the key stays the same when the list changes.
 */
export function uniqueKeys<Item>(items: Item[], keyOf: (item: Item) => string): string[] {
  const counts = new Map<string, number>()
  return items.map(item => {
    const key = keyOf(item)
    const earlier = counts.get(key) ?? 0
    counts.set(key, earlier + 1)
    return earlier ? `${key} ${earlier}` : key
  })
}
