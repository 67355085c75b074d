/**
 * Lets only the answer to the latest question through: `const answer = await latest(fetchCard(id))` gives nothing
 * when another card has been asked for meanwhile.
 */
export function latestOnly() {
  let asked = 0
  return async <T>(question: Promise<T>): Promise<T | undefined> => {
    const mine = ++asked
    const answer = await question
    return mine === asked ? answer : undefined
  }
}
