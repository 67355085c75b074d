import {NavigationContainer} from '@react-navigation/native'
import {act, render, screen} from '@testing-library/react'
import {Text} from 'react-native'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {press} from '@test/person'
import {Stack} from './Stack'
import {
  closeService,
  navigation,
  openOver,
  openRoute,
  openRoutes,
  replaceRoute,
  returnToRoute,
  type RouteName,
} from '@/design/navigation'
import {openPage, type PageHandle} from '@/design/pageHandle'
import {Tap} from '@/design/Tap'
import {OrvelToastController, OrvelToastView} from '@/design/toast'

const pages = [
  '/hq',
  '/bills',
  '/bills/paying',
  '/bills/end',
  '/bills/search',
  '/sale',
  'sheet',
] as unknown as RouteName[]
const [hq, bills, paying, end, search, sale, sheet] = pages as [
  RouteName,
  RouteName,
  RouteName,
  RouteName,
  RouteName,
  RouteName,
  RouteName,
]

const Page = () => <Text>Orvel</Text>

beforeEach(() => {
  vi.stubGlobal('matchMedia', () => ({matches: true}))
  OrvelToastController.forget()
  render(
    <>
      <NavigationContainer ref={navigation}>
        <Stack screens={pages.map(name => ({name, screen: Page}))} />
      </NavigationContainer>
      <OrvelToastView />
    </>,
  )
})

afterEach(() => void vi.useRealTimers())

const stack = () => openRoutes().map(({name}) => name)
const open = (...names: RouteName[]) => names.forEach(name => act(() => openRoute(name)))
const paid = {text: 'Pagaste tus cuentas.'}

function startPaying(): PageHandle {
  open(bills)
  let page: PageHandle | undefined
  act(() => void (page = openPage(paying)))
  return page!
}

test('a payment shows its result on its own page', () => {
  const page = startPaying()
  act(() => page.replaceAndNotify(paid, end))
  expect(stack()).toEqual([hq, bills, end])
  expect(OrvelToastController.toasts).toEqual([])
})

test('a user on another page stays there, gets a toast with the result, and finds it one step back', async () => {
  const page = startPaying()
  open(sale)
  act(() => page.replaceAndNotify(paid, end))
  expect(stack()).toEqual([hq, bills, end, sale])
  await screen.findByText(paid.text)
  await press('Pagaste tus cuentas.Ver')
  expect(stack()).toEqual([hq, bills, sale, end])
  expect(screen.queryByText(paid.text)).toBeNull()
})

test('a page that a toast brings to the front brings its sheets along', async () => {
  const page = startPaying()
  open(sheet, sale)
  act(() => page.tell(paid))
  await press('Pagaste tus cuentas.Ver')
  expect(stack()).toEqual([hq, bills, sale, paying, sheet])
})

test('a closed page does not affect the others', async () => {
  const page = startPaying()
  act(() => returnToRoute(hq))
  open(sale)
  act(() => page.close())
  act(() => page.replaceAndNotify(paid, end))
  expect(stack()).toEqual([hq, sale])
  await press('Pagaste tus cuentas.Ver')
  expect(stack()).toEqual([hq, sale, end])
})

test.each([
  ['the way home of a service', () => closeService(), []],
  ['its home, where it has none yet', () => returnToRoute(bills), [bills]],
  ['its home, where it has one', () => returnToRoute(search), [search]],
])('%s closes no page below', (_, leave, left) => {
  open(bills, paying)
  act(() => void openOver(() => openRoute(search)))
  open(end)
  act(leave)
  expect(stack()).toEqual([hq, bills, paying, ...left])
})

test.each([
  ['to another page', () => openRoute(search), [search]],
  ['to a service that lies open below', () => returnToRoute(bills), [bills]],
  ['to a page that takes the place of its neighbours', () => replaceRoute(search), [search]],
  ['that leads nowhere', () => closeService(), []],
])('a link %s closes no page, and later taps work as before', async (_, follow, opened) => {
  open(bills, paying)
  await act(() => openOver(follow))
  expect(stack()).toEqual([hq, bills, paying, ...opened])
  act(() => replaceRoute(sale))
  expect(stack()).toEqual([hq, bills, ...(opened.length ? [paying, sale] : [sale])])
})

test('a link that opens another page first is still one step above the previous page', async () => {
  open(bills, paying)
  let addCard = () => {}
  const added = new Promise<void>(resolve => (addCard = resolve))
  let following: Promise<void> | undefined
  await act(async () => {
    following = openOver(async () => {
      await openOver(() => openRoute(end))
      await added
      openRoute(search)
    })
  })
  act(() => closeService())
  await act(async () => {
    addCard()
    await following
  })
  expect(stack()).toEqual([hq, bills, paying, search])
  act(() => closeService())
  expect(stack()).toEqual([hq, bills, paying])
})

test('a service closes no page below, although another one that the user did not wait for was loading', async () => {
  open(bills, paying)
  const arrive: (() => void)[] = []
  const loading = () => new Promise<void>(resolve => arrive.push(resolve))
  await act(async () => {
    const left = openOver(loading)
    const opened = openOver(() => loading().then(() => returnToRoute(search)))
    arrive[0]!()
    await left
    arrive[1]!()
    await opened
  })
  expect(stack()).toEqual([hq, bills, paying, search])
})

test('a service that was opened over its own home returns there, and not to a second one', () => {
  open(bills)
  act(() => void openOver(() => openRoute(search)))
  open(end)
  act(() => returnToRoute(bills))
  expect(stack()).toEqual([hq, bills])
})

test('a link to the open page opens nothing', () => {
  open(bills)
  act(() => void openOver(() => returnToRoute(bills)))
  expect(stack()).toEqual([hq, bills])
})

test('no page takes the place of home', () => {
  act(() => replaceRoute(bills))
  expect(stack()).toEqual([hq, bills])
})

test('returning home closes all pages', () => {
  open(bills, paying)
  act(() => void openOver(() => openRoute(search)))
  act(() => returnToRoute(hq))
  expect(stack()).toEqual([hq])
})

test.each([
  ['goes once the user has opened another page', true, () => openRoute(sale), false],
  ['stays on a page that the app opens by itself', false, () => openRoute(sale), true],
  ['stays when its page closes', true, () => closeService(), true],
])('a message %s', (_, isPressed, leave, stays) => {
  vi.useFakeTimers()
  open(bills)
  render(<Tap label="Seguir" onPress={leave} />)
  act(() => OrvelToastController.show('Cuenta guardada'))
  act(isPressed ? () => screen.getByRole('button', {name: 'Seguir'}).click() : leave)
  expect(screen.queryByText('Cuenta guardada')).toBeTruthy()
  act(() => void vi.advanceTimersByTime(1000))
  act(() => void vi.advanceTimersByTime(300))
  expect(!!screen.queryByText('Cuenta guardada')).toBe(stays)
})
