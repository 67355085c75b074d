/*
 * Keeps the resolvers of two overlapping requests in `answers`, so that the test itself decides
 * which one is answered first.
 */
import {expect, test} from 'vitest'
import {latestOnly} from './latest'

test('only the response to the latest request is returned, whatever the order of the responses', async () => {
  const latest = latestOnly()
  const answers: ((value: string) => void)[] = []
  const ask = () => latest(new Promise<string>(resolve => answers.push(resolve)))
  const [first, second] = [ask(), ask()]
  // Both calls have been counted by now, so `asked` is 2 and the first call's 1 no longer matches.
  answers[1]!('harbour')
  answers[0]!('airport')
  expect(await Promise.all([first, second])).toEqual([undefined, 'harbour'])
})
