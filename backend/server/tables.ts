/** Returns the entry of a table for a key from a request. "constructor" and "__proto__" are no keys. */
export const entryOf = <T>(table: Readonly<Record<string, T>>, key: string): T | undefined =>
  Object.hasOwn(table, key) ? table[key] : undefined
