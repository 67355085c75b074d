/**
 * Returns a filter that only lets the response to the latest request through:
 * `const answer = await latest(fetchCard(id))` returns `undefined` when another card has been requested meanwhile.
 */
export function latestOnly() {
  let asked = 0
  return async <T>(question: Promise<T>): Promise<T | undefined> => {
    const mine = ++asked
    const answer = await question
    return mine === asked ? answer : undefined
  }
}
