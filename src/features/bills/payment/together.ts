import {pause} from '@/values/pause'

/**
 * Combines calls that are made at the same time into one request: `const ask = together((ids: string[]) =>
 * fetchStates(ids))`, then `ask(id)` for each. Every caller receives the whole response. Timers that end together still
 * run one after the other, so the request waits a millisecond for them.
 */
export function together<Item, Answer>(run: (items: Item[]) => Promise<Answer>): (item: Item) => Promise<Answer> {
  let items: Item[] = []
  let answer: Promise<Answer> | undefined
  return item => {
    items.push(item)
    answer ??= pause(1).then(() => {
      const gathered = items
      items = []
      answer = undefined
      return run(gathered)
    })
    return answer
  }
}
