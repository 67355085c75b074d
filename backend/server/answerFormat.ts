/*
 * What an answer says can be told in more than one form. With ANSWERS=otherwise this back end leaves out empty texts and
 * objects, adds what nobody knows, and writes numbers as texts and the reverse.
 */

const isOther = process.env.ANSWERS === 'otherwise'
const news = {origen: 'api-2', revision: 2}
const exact = new WeakSet<object>()

/** For an answer that the app reads to the letter. */
export function toTheLetter<A extends object>(answer: A): A {
  exact.add(answer)
  return answer
}

/** An empty list stays: without it nobody would know that there is nothing in it. */
const isEmpty = (value: unknown) =>
  value === null ||
  value === '' ||
  (typeof value === 'object' && !Array.isArray(value) && Object.keys(value).length === 0)

/** Whether something went well is told by a text everywhere. */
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

/** Of an operation that has codes for its refusals alone: any other is a good one. */
export const goodCode = isOther ? '201' : '200'

/** Of the good codes of HTTP. */
export const statusOf = (answer: object) => (isOther && !exact.has(answer) ? 201 : 200)
