import {beforeEach, expect, test, vi} from 'vitest'
import {fetchOnPage} from './fetchOnPage'

const stack = vi.hoisted(() => ({routes: [] as {key: string; name: string}[], leave: () => {}}))
vi.mock('../navigation', () => ({
  openRoutes: () => stack.routes,
  untilStack: async (isSo: () => boolean) => {
    while (!isSo()) await new Promise(resolve => setTimeout(resolve, 10))
  },
}))
vi.mock('../overlays/LoadingPage', () => ({}))
vi.mock('../questions', () => ({
  ask: () => {
    stack.routes.push({key: 'waiting', name: 'page'})
    const close = () => void (stack.routes = stack.routes.filter(({key}) => key !== 'waiting'))
    return {close, answered: new Promise<void>(leave => (stack.leave = () => (close(), leave())))}
  },
}))

let answer: (text: string) => void
const begin = () => fetchOnPage(() => new Promise<string>(resolve => (answer = resolve)))
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms)
const keys = () => stack.routes.map(({key}) => key)

beforeEach(() => {
  vi.useFakeTimers()
  stack.routes = [{key: 'home', name: '/hq'}]
})

test('a long request shows a loading page, which closes with the response', async () => {
  const soon = begin()
  answer('soon')
  expect(await soon).toEqual({answer: 'soon'})

  const late = begin()
  await pass(1000)
  expect(keys()).toEqual(['home', 'waiting'])
  answer('late')
  expect(await late).toEqual({answer: 'late'})
  expect(keys()).toEqual(['home'])
})

test('the loading page does not cover an error message that the request waits for', async () => {
  const failing = begin()
  stack.routes.push({key: 'message', name: 'dialog'})
  await pass(5000)
  expect(keys()).toEqual(['home', 'message'])
  stack.routes.pop()
  answer('nothing')
  expect(await failing).toEqual({answer: 'nothing'})

  // This request does not wait for the message, so the loading page opens once the user has closed it.
  const running = begin()
  stack.routes.push({key: 'message', name: 'dialog'})
  await pass(5000)
  stack.routes.pop()
  await pass(2000)
  expect(keys()).toEqual(['home', 'waiting'])
  answer('late')
  expect(await running).toEqual({answer: 'late'})
})

test('nothing opens once the user has left the page or opened another one', async () => {
  const left = begin()
  await pass(1000)
  stack.leave()
  expect(await left).toBeUndefined()

  const elsewhere = begin()
  await pass(1000)
  stack.routes.push({key: 'push', name: '/inbox'})
  answer('late')
  expect(await elsewhere).toBeUndefined()
  expect(keys()).toEqual(['home', 'push'])

  const signedOut = begin()
  stack.routes = [{key: 'start', name: '/'}]
  answer('soon')
  expect(await signedOut).toBeUndefined()
})
