/*
 * The phones' engine knows the language of 2022 and these few words of 2023. Others, such as `toSorted`, exist in
 * browsers only and would fail in somebody's hand; the types for phones leave them out.
 */
interface Array<T> {
  findLast(test: (value: T, index: number, array: T[]) => unknown): T | undefined
  findLastIndex(test: (value: T, index: number, array: T[]) => unknown): number
  toReversed(): T[]
}

interface ReadonlyArray<T> {
  findLast(test: (value: T, index: number, array: readonly T[]) => unknown): T | undefined
  findLastIndex(test: (value: T, index: number, array: readonly T[]) => unknown): number
  toReversed(): T[]
}
