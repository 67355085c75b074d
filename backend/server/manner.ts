/*
 * What an answer says can be told in more than one form. With ANSWERS=otherwise this back end leaves out what is empty,
 * and adds what nobody knows.
 */

const isOther = process.env.ANSWERS === 'otherwise'
const news = {origen: 'api-2', revision: 2}
const exact = new WeakSet<object>()

/** For an answer that the app reads to the letter. */
export function toTheLetter<A extends object>(answer: A): A {
  exact.add(answer)
  return answer
}

const isEmpty = (value: unknown) =>
  value === null || value === '' || (typeof value === 'object' && Object.keys(value).length === 0)

export function inManner(value: unknown): unknown {
  if (!isOther || typeof value !== 'object' || value === null || exact.has(value)) return value
  if (Array.isArray(value)) return value.map(inManner)
  const told = Object.entries(value).filter(([, inner]) => !isEmpty(inner))
  return {...Object.fromEntries(told.map(([key, inner]) => [key, inManner(inner)])), ...news}
}

/** Of the good codes of HTTP. */
export const statusOf = (answer: object) => (isOther && !exact.has(answer) ? 201 : 200)
