/*
 * Hermes supports ES2022 and these few methods of ES2023. Others, such as `toSorted`, exist in browsers only and would
 * throw on phones, so the types for phones leave them out.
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
