import {expect, test} from 'vitest'
import {endSeenPayments, pay, type PaymentState} from './payment'
import {dropUser} from '../perUser'

type State = PaymentState<string, string>

/** A back end that loses the answers of its first `lost` calls. */
function shop(states: State[]) {
  const calls: string[] = []
  let ids = 0
  const next = (call: string) => {
    calls.push(call)
    return Promise.resolve(states.shift() ?? {kind: 'running' as const})
  }
  const buy = (times = 2) =>
    pay<string, string>({
      what: 'cuenta:1',
      newId: () => `id-${++ids}`,
      send: id => next(`send ${id}`),
      ask: id => next(`ask ${id}`),
      every: 0,
      times,
    })
  return {calls, buy}
}

test.each<[string, State[], string[]]>([
  [
    'a lost answer is followed, not sent again',
    [{kind: 'running'}, {kind: 'paid', receipt: 'r'}],
    ['send id-1', 'ask id-1'],
  ],
  ['a refusal ends it', [{kind: 'refused', refusal: 'Sin saldo'}], ['send id-1']],
])('%s', async (_, states, expected) => {
  dropUser()
  const {calls, buy} = shop([...states])
  expect(await buy()).toEqual(states.at(-1))
  expect(calls).toEqual(expected)
})

test('a payment without an outcome is asked for again under its id; only a refusal allows a new one', async () => {
  dropUser()
  const {calls, buy} = shop([
    {kind: 'running'},
    {kind: 'running'},
    // Paying again: it was on its way after all, and is refused.
    {kind: 'running'},
    {kind: 'refused', refusal: 'Sin saldo'},
    {kind: 'paid', receipt: 'r'},
  ])
  expect(await buy(1)).toEqual({kind: 'running'})
  expect((await buy()).kind).toBe('refused')
  expect((await buy()).kind).toBe('paid')
  expect(calls).toEqual(['send id-1', 'ask id-1', 'ask id-1', 'ask id-1', 'send id-2'])
})

test('one that never arrived goes out again under the same id, and a second tap joins the first', async () => {
  dropUser()
  const {calls, buy} = shop([{kind: 'running'}, {kind: 'unknown'}, {kind: 'unknown'}, {kind: 'paid', receipt: 'r'}])
  await buy(1)
  const [first, second] = await Promise.all([buy(), buy()])
  expect(first).toBe(second)
  expect(calls).toEqual(['send id-1', 'ask id-1', 'ask id-1', 'send id-1'])
})

test('who has seen a payment in their history can pay the same again', async () => {
  dropUser()
  const {calls, buy} = shop([{kind: 'running'}, {kind: 'running'}, {kind: 'paid', receipt: 'r'}])
  await buy(1)
  endSeenPayments(['id-1'])
  await buy()
  expect(calls).toEqual(['send id-1', 'ask id-1', 'send id-2'])
})
