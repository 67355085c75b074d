/**
 * Lets one request carry what several callers ask for at the same moment:
 * `const ask = together((ids: string[]) => fetchStates(ids))`, then `ask(id)` for each. All get its whole answer.
 */
export function together<Item, Answer>(run: (items: Item[]) => Promise<Answer>): (item: Item) => Promise<Answer> {
  let items: Item[] = []
  let answer: Promise<Answer> | undefined
  return item => {
    items.push(item)
    answer ??= Promise.resolve().then(() => {
      const gathered = items
      items = []
      answer = undefined
      return run(gathered)
    })
    return answer
  }
}
