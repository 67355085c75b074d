import {NavigationContainer} from '@react-navigation/native'
import {act, render} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {
  closeRoute,
  closeScreen,
  closeService,
  navigation,
  openOver,
  openRoute,
  openRoutes,
  raiseScreen,
  replaceRoute,
  replaceScreen,
  resetToRoute,
  returnToRoute,
  returnToScreen,
  type RouteName,
} from '@/design/navigation'
import {BackGuard} from '@/design/overlays/BackGuard'
import {keepHistory} from './browserHistory'
import {Stack} from './Stack'

/** The history of a browser, whose steps are asynchronous. The lowest entry belongs to another website. */
const browser = {
  entries: [undefined, null] as unknown[],
  index: 1,
  isTouched: true,
  /** Chromium's back button skips all entries of a page that adds one before the user has touched it. */
  skipsPage: false,
  /** Milliseconds that a step takes. */
  stepMs: 1,
  get length() {
    return this.entries.length
  },
  get state() {
    return this.entries[this.index]
  },
  pushState(state: unknown) {
    this.skipsPage = !this.isTouched
    this.entries.splice(++this.index, Infinity, state)
  },
  replaceState(state: unknown) {
    this.entries[this.index] = state
  },
  go(steps: number) {
    setTimeout(() => {
      if (!(this.index + steps in this.entries)) return
      const {state} = this
      this.index += steps
      // A step between the web pages in a frame does not concern the page around it.
      if (this.state !== state) dispatchEvent(new Event('popstate'))
    }, this.stepMs)
  },
}

const Page = () => null
const names = ['/hq', '/bills', '/store', '/sale', '/form'] as unknown as RouteName[]
const [hq, bills, store, sale, form] = names as [RouteName, RouteName, RouteName, RouteName, RouteName]
/** Asks a question when the user leaves it. */
const Form = () => <BackGuard onBack={() => openRoute(sale)} />

keepHistory()

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('history', browser)
  vi.stubGlobal('matchMedia', () => ({matches: true}))
  render(
    <NavigationContainer ref={navigation}>
      <Stack screens={names.map(name => ({name, screen: name === form ? Form : Page}))} />
    </NavigationContainer>,
  )
  touch()
})
afterEach(() => void vi.useRealTimers())

const stack = () => openRoutes().map(({name}) => name)
const keys = () => openRoutes().map(({key}) => key)
const settle = () => act(() => vi.advanceTimersByTimeAsync(50))
const touch = () => {
  browser.isTouched = true
  browser.skipsPage = false
  dispatchEvent(new Event('pointerup'))
}
/** The user steps with the browser's buttons. */
const step = async (steps: number) => {
  browser.isTouched = false
  browser.go(steps < 0 && browser.skipsPage ? -browser.index : steps)
  await settle()
}

test('one step back closes exactly one screen, whatever has been opened, closed or replaced before', async () => {
  let random = 1
  const below = (count: number) => (random = (random * 48_271) % 2_147_483_647) % count
  const any = () => names[1 + below(3)]!
  const anyKey = () => keys()[below(keys().length)]!
  const aboveHome = () => keys()[1 + below(keys().length - 1)]
  const acts = {
    open: () => openRoute(any(), {at: random} as never),
    openOver: () => void openOver(() => openRoute(any(), {at: random} as never)),
    replace: () => replaceRoute(any()),
    replaceBelow: () => void replaceScreen(aboveHome() ?? '', any()),
    returnToRoute: () => returnToRoute(any()),
    returnToScreen: () => returnToScreen(anyKey()),
    raise: () => raiseScreen(aboveHome() ?? ''),
    close: closeRoute,
    closeBelow: () => closeScreen(aboveHome() ?? ''),
    closeService,
  }
  for (let story = 0; story < 100; story++) {
    const done: string[] = []
    for (let count = 0; count < 8; count++) {
      const name = Object.keys(acts)[below(10)] as keyof typeof acts
      done.push(name)
      touch()
      act(acts[name])
      if (below(3)) await settle()
    }
    await settle()
    while (keys().length > 1) {
      const left = keys().slice(0, -1)
      await step(-1)
      expect(keys(), done.join()).toEqual(left)
    }
    expect(browser.index, done.join()).toBe(1)
  }
})

test('a page that asks when it is left does not make the next step back leave the app', async () => {
  for (const name of [bills, form]) act(() => openRoute(name))
  await settle()
  for (const isTouched of [false, true]) {
    await step(-1)
    expect(stack()).toEqual([hq, bills, form, sale])
    if (isTouched) touch()
    else dispatchEvent(new KeyboardEvent('keydown', {key: 'Escape'}))
    await settle()
    await step(-1)
    expect(stack()).toEqual([hq, bills, form])
  }
  expect(browser.index).toBe(3)
})

test('forward reopens what the user has left, but nothing from before a sign-out', async () => {
  for (const name of [bills, store]) act(() => openRoute(name))
  await settle()
  await step(-2)
  expect(stack()).toEqual([hq])
  await step(2)
  expect(stack()).toEqual([hq, bills, store])
  act(() => resetToRoute(sale))
  await settle()
  await step(1)
  expect(stack()).toEqual([sale])
  expect(browser.index).toBe(1)
})

test('forward does not lead from a result back into the steps that it has replaced', async () => {
  for (const name of [bills, store]) act(() => openRoute(name))
  await settle()
  act(() => returnToRoute(sale))
  await settle()
  await step(1)
  expect(stack()).toEqual([hq, sale])
  await step(-1)
  await step(2)
  expect(stack()).toEqual([hq, sale])
})

test('forward opens no page twice after one below it has closed', async () => {
  for (const name of [bills, store, sale]) act(() => openRoute(name))
  act(() => closeScreen(keys()[1]!))
  await settle()
  await step(1)
  expect(stack()).toEqual([hq, store, sale])
  await step(-1)
  expect(stack()).toEqual([hq, store])
})

test('a page that closes while the browser is busy takes no other one with it', async () => {
  for (const name of [bills, store, sale]) act(() => openRoute(name))
  await settle()
  browser.stepMs = 2500
  act(closeRoute)
  await act(() => vi.advanceTimersByTimeAsync(9000))
  browser.stepMs = 1
  expect(stack()).toEqual([hq, bills, store])
  await step(-1)
  expect(stack()).toEqual([hq, bills])
  await step(-1)
  expect(browser.index).toBe(1)
})

test.each(['', ', also after another page has lain over it'])(
  'a web page in a frame may add entries%s',
  async after => {
    act(() => openRoute(bills))
    await settle()
    if (after) {
      const frame = vi.spyOn(document, 'querySelector').mockReturnValue(document.body)
      act(() => openRoute(store))
      await settle()
      await step(-1)
      frame.mockRestore()
    }
    browser.pushState(browser.state)
    act(closeRoute)
    await act(() => vi.advanceTimersByTimeAsync(3000))
    expect(stack()).toEqual([hq])
    expect(browser.index).toBe(1)
  },
)

test('after a web page in a frame, a page that opens at once closes with one step back', async () => {
  act(() => openRoute(bills))
  await settle()
  for (let count = 0; count < 3; count++) browser.pushState(browser.state)
  act(closeRoute)
  act(() => openRoute(store))
  await act(() => vi.advanceTimersByTimeAsync(5000))
  await step(-1)
  expect(stack()).toEqual([hq])
  expect(browser.index).toBe(1)
})
