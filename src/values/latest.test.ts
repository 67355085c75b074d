import {expect, test} from 'vitest'
import {latestOnly} from './latest'

test('only the answer to the latest question comes through, whatever the order', async () => {
  const latest = latestOnly()
  const answers: ((value: string) => void)[] = []
  const ask = () => latest(new Promise<string>(resolve => answers.push(resolve)))
  const [first, second] = [ask(), ask()]
  answers[1]!('harbour')
  answers[0]!('airport')
  expect(await Promise.all([first, second])).toEqual([undefined, 'harbour'])
})
