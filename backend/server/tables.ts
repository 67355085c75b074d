/** What a table of ours has under a word from outside: "constructor" and "__proto__" are no keys of it. */
export const entryOf = <T>(table: Readonly<Record<string, T>>, key: string): T | undefined =>
  Object.hasOwn(table, key) ? table[key] : undefined
