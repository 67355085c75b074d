/*
 * Real servers may format the same response in another way. With ANSWERS=otherwise this back end leaves out empty texts
 * and objects, adds unknown keys, and writes numbers as texts and the reverse.
 */

const isOther = process.env.ANSWERS === 'otherwise'
const news = {origen: 'api-2', revision: 2}
const exact = new WeakSet<object>()

/** Keeps the format of a response that the app reads exactly. */
export function toTheLetter<A extends object>(answer: A): A {
  exact.add(answer)
  return answer
}

/** Empty lists are kept: the app reads a missing list as unknown, not as empty. */
const isEmpty = (value: unknown) =>
  value === null ||
  value === '' ||
  (typeof value === 'object' && !Array.isArray(value) && Object.keys(value).length === 0)

/** Status codes are texts in both formats. */
const isCode = /^status_?code$/i

const isNumber = /^(0|[1-9]\d{0,8})$/

function inOtherType(value: unknown): unknown {
  if (typeof value === 'number') return String(value)
  return typeof value === 'string' && isNumber.test(value) ? Number(value) : value
}

function tellOtherwise(value: unknown): unknown {
  if (typeof value !== 'object' || value === null) return inOtherType(value)
  if (exact.has(value)) return value
  if (Array.isArray(value)) return value.map(tellOtherwise)
  const told = Object.entries(value).filter(([, inner]) => !isEmpty(inner))
  return {
    ...Object.fromEntries(told.map(([key, inner]) => [key, isCode.test(key) ? inner : tellOtherwise(inner)])),
    ...news,
  }
}

export const formatAnswer = (answer: object) => (isOther ? tellOtherwise(answer) : answer)

/** Leaves out a value in the other format, because real servers may not send it. */
export const mayLack = <T>(value: T): T | undefined => (isOther ? undefined : value)

/** The status code of a success, for operations in which the app accepts every code except for certain refusals. */
export const goodCode = isOther ? '201' : '200'

/** Returns the HTTP status of a successful response: 200, or 201 in the other format. */
export const statusOf = (answer: object) => (isOther && !exact.has(answer) ? 201 : 200)
