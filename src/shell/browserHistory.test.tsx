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

type Entry = {state?: unknown; isTouched?: boolean; isLate?: boolean; isSkipped?: boolean}
type Browser = 'Chromium' | 'Safari' | 'Firefox'

/** The history of a browser, whose steps are asynchronous. The lowest entry belongs to another website. */
const browser = {
  name: 'Chromium' as Browser,
  entries: [{isTouched: true}, {}] as Entry[],
  index: 1,
  /** Since the last step with the browser's buttons. */
  isTouched: true,
  touchedAt: 0,
  /** After a web page in a frame has added entries, Safari's `history.state` does not follow the steps. */
  oldState: undefined as Entry | undefined,
  /** Milliseconds that a step takes. */
  stepMs: 1,
  get length() {
    return this.entries.length
  },
  get entry() {
    return this.entries[this.index]!
  },
  get state() {
    return (this.oldState ?? this.entry).state
  },
  touch() {
    Object.assign(this, {isTouched: true, touchedAt: Date.now()})
    this.entry.isTouched = true
    for (const entry of this.entries) entry.isSkipped = false
  },
  pushState(state: unknown) {
    this.entry.isSkipped = !this.isTouched
    this.entries.splice(++this.index, Infinity, {state, isLate: Date.now() - this.touchedAt > 10_000})
  },
  replaceState(state: unknown) {
    this.entry.state = state
    this.oldState = undefined
  },
  /** A web page in a frame adds entries. For the page around it they are all the same. */
  addOfFrame(count: number) {
    const {state} = this
    if (this.name === 'Safari') this.oldState = {state}
    for (let added = 0; added < count; added++) this.entries.splice(++this.index, Infinity, {state})
  },
  go(steps: number) {
    setTimeout(() => {
      if (!(this.index + steps in this.entries)) return
      const {state} = this.entry
      this.index += steps
      // A step between the web pages in a frame does not concern the page around it.
      if (this.entry.state !== state) dispatchEvent(new PopStateEvent('popstate', {state: this.entry.state}))
    }, this.stepMs)
  },
  /** Returns the entry to which the back button leads. */
  get previous() {
    const below = this.entries.slice(0, this.index)
    if (this.name === 'Chromium') return below.findLastIndex(({isSkipped}) => !isSkipped)
    if (this.name === 'Firefox') return below.findLastIndex(({isTouched}) => isTouched)
    return this.entry.isLate ? below.findLastIndex(({isLate}) => !isLate) - 1 : this.index - 1
  },
}

const Page = () => null
const names = ['/hq', '/bills', '/store', '/sale', '/form'] as unknown as RouteName[]
const [hq, bills, store, sale, form] = names as [RouteName, RouteName, RouteName, RouteName, RouteName]
/** Asks a question when the user leaves it. */
const Form = () => <BackGuard onBack={() => openRoute(sale)} />

keepHistory()

beforeEach(() => {
  browser.name = 'Chromium'
  vi.useFakeTimers()
  vi.stubGlobal('history', browser)
  const vendors = {Chromium: 'Google Inc.', Safari: 'Apple Computer, Inc.', Firefox: ''}
  vi.spyOn(navigator, 'vendor', 'get').mockImplementation(() => vendors[browser.name])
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
const settle = (ms = 50) => act(() => vi.advanceTimersByTimeAsync(ms))
const touch = () => {
  browser.touch()
  dispatchEvent(new Event('pointerup'))
}
const open = async (name: RouteName) => {
  touch()
  act(() => openRoute(name))
  await settle()
}
/** The user steps with the browser's buttons. */
const step = async (steps: number) => {
  browser.isTouched = false
  browser.go(steps === -1 ? browser.previous - browser.index : steps)
  await settle()
}

test.each<Browser>(['Chromium', 'Firefox', 'Safari'])(
  'in %s one step back closes exactly one screen, whatever has been opened, closed or replaced before',
  async name => {
    browser.name = name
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
        // Some pages open or close by themselves, a moment or long after the last touch.
        if (below(3)) touch()
        else await settle(below(2) * 12_000)
        act(acts[name])
        if (below(3)) await settle()
      }
      await settle()
      touch()
      await settle()
      while (keys().length > 1) {
        const left = keys().slice(0, -1)
        await step(-1)
        expect(keys(), done.join()).toEqual(left)
      }
      expect(browser.index, done.join()).toBe(1)
    }
  },
)

test.each([
  ['Chromium', 12],
  ['Safari', 8],
] as const)(
  'in %s two quick steps back close a page and the one that it has opened by itself after %s seconds',
  async (name, seconds) => {
    browser.name = name
    await open(bills)
    await settle(seconds * 1000)
    act(() => openRoute(store))
    await settle()
    browser.go(-1)
    browser.go(-1)
    await settle(1)
    // One entry lower, the browser would have left the app.
    expect(browser.index).toBe(1)
    expect(stack()).toEqual([hq])
  },
)

test('a page that asks when it is left does not make the next step back leave the app', async () => {
  for (const name of [bills, form]) await open(name)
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
  for (const name of [bills, store]) await open(name)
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
  for (const name of [bills, store]) await open(name)
  act(() => returnToRoute(sale))
  await settle()
  await step(1)
  expect(stack()).toEqual([hq, sale])
  await step(-1)
  await step(2)
  expect(stack()).toEqual([hq, sale])
})

test('a page that opens by itself does not lead forward to a website from which the user has come back', async () => {
  await open(bills)
  await step(-1)
  const website: Entry = {}
  browser.entries.splice(2, 1, website)
  dispatchEvent(new Event('pagehide'))
  act(() => openRoute(store))
  await settle()
  expect(browser.entries).not.toContain(website)
  expect(stack()).toEqual([hq, store])
})

test('forward opens no page twice after one below it has closed', async () => {
  for (const name of [bills, store, sale]) await open(name)
  act(() => closeScreen(keys()[1]!))
  await settle()
  await step(1)
  expect(stack()).toEqual([hq, store, sale])
  await step(-1)
  expect(stack()).toEqual([hq, store])
})

test('a page that closes while the browser is busy takes no other one with it', async () => {
  for (const name of [bills, store, sale]) await open(name)
  browser.stepMs = 2500
  act(closeRoute)
  await settle(9000)
  browser.stepMs = 1
  expect(stack()).toEqual([hq, bills, store])
  await step(-1)
  expect(stack()).toEqual([hq, bills])
  await step(-1)
  expect(browser.index).toBe(1)
})

test.each(['Chromium', 'Safari'] as const)('in %s a web page in a frame may add entries', async name => {
  browser.name = name
  await open(bills)
  await open(store)
  browser.addOfFrame(1)
  act(closeRoute)
  await settle(3000)
  expect(stack()).toEqual([hq, bills])
  expect(browser.index).toBe(2)
})

test('a web page in a frame may add entries, also after another page has lain over it', async () => {
  await open(bills)
  const frame = vi.spyOn(document, 'querySelector').mockReturnValue(document.body)
  await open(store)
  await step(-1)
  frame.mockRestore()
  browser.addOfFrame(1)
  act(closeRoute)
  await settle(3000)
  expect(stack()).toEqual([hq])
  expect(browser.index).toBe(1)
})

test('after a web page in a frame, a page that opens at once closes with one step back', async () => {
  browser.name = 'Safari'
  await open(bills)
  browser.addOfFrame(3)
  // The touches in the frame are unknown, so this page seems to open by itself.
  await settle(12_000)
  act(closeRoute)
  act(() => openRoute(store))
  await settle(5000)
  touch()
  await settle()
  await step(-1)
  expect(stack()).toEqual([hq])
  expect(browser.index).toBe(1)
})
