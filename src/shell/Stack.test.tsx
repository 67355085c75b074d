import {NavigationContainer} from '@react-navigation/native'
import {act, render, screen} from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import {observable, runInAction} from 'mobx'
import {observer} from 'mobx-react-lite'
import {Pressable, Text} from 'react-native'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {DialogCard} from '@/design/overlays/DialogCard'
import {DialogTitle} from '@/design/overlays/dialogParts'
import {navigation, openRoute, openRoutes, type RouteName} from '@/design/navigation'
import {ask, QuestionScreen, settleLeftQuestions} from '@/design/questions'
import {screensOf} from '@/design/routes'
import {showWaiting, WaitingLayer} from '@/design/waiting'
import {recordNonFatalError} from '@/platform/services/crashReports'
import {Stack} from './Stack'

vi.mock('@/platform/services/crashReports', () => ({recordNonFatalError: vi.fn()}))

const load = vi.fn<() => Promise<{Help: () => React.ReactNode}>>()

const Home = () => <Text>Inicio</Text>
const step = observable.box<'choosing' | 'paying' | 'paid'>('choosing')
const go = (next: 'paying' | 'paid') => act(() => runInAction(() => step.set(next)))
const Checkout = observer(() => {
  if (step.get() === 'paying') return <Text role="status">Procesando el pago…</Text>
  return step.get() === 'paid' ? (
    <Text role="heading">¡Aprobadísimo!</Text>
  ) : (
    <>
      <Text role="heading">Compra</Text>
      <Pressable role="button" onPress={() => go('paying')}>
        <Text>Pagar</Text>
      </Pressable>
    </>
  )
})
const lateTitle = observable.box('')
const showTitle = (title: string) => act(() => runInAction(() => lateTitle.set(title)))
const Late = observer(() => !!lateTitle.get() && <DialogTitle key={lateTitle.get()} text={lateTitle.get()} />)
const Broken = () => {
  throw new Error('no data')
}

beforeEach(() => {
  runInAction(() => {
    step.set('choosing')
    lateTitle.set('')
  })
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // Disables animations.
  vi.stubGlobal('matchMedia', () => ({matches: true}))
  render(
    <NavigationContainer ref={navigation} onStateChange={settleLeftQuestions}>
      <Stack
        screens={[
          {name: '/', screen: Home},
          {name: '/broken', screen: Broken},
          {name: '/checkout', screen: Checkout},
          {name: '/late', screen: Late},
          {name: '/help', screen: screensOf(load)('Help').screen},
          {name: '/terms', screen: screensOf(load)('Help').screen},
          {name: 'dialog', screen: QuestionScreen, kind: 'overlay'},
        ]}
      />
    </NavigationContainer>,
  )
})
afterEach(() => {
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
})

const open = (name: string) => act(async () => openRoute(name as RouteName))
const press = async (name: string) => userEvent.click(await screen.findByRole('button', {name}))
const stack = () => openRoutes().map(({name}) => name)

test('a screen that throws while rendering is reported and closed, and the one below stays', async () => {
  await open('/broken')
  expect(recordNonFatalError).toHaveBeenCalledWith(new Error('no data'), expect.any(String))
  await press('Entendido')
  await vi.waitFor(() => expect(stack()).toEqual(['/']))
  expect(screen.getByText('Inicio')).toBeTruthy()
})

test('a screen that could not be loaded opens as soon as there is a connection again', async () => {
  load.mockRejectedValue(new Error('offline'))
  await open('/help')
  await vi.waitFor(() => screen.getByText('Error inesperado, compruebe su conexión a internet'))
  await press('Entendido')
  await vi.waitFor(() => expect(stack()).toEqual(['/']))

  // Two flows with a message each, one on top of the other: each closes its own page.
  await open('/help')
  await open('/terms')
  await vi.waitFor(() => expect(stack()).toEqual(['/', '/help', '/terms', 'dialog', 'dialog']))
  for (const left of [['/', '/help', 'dialog'], ['/']]) {
    await userEvent.click(screen.getAllByText('Entendido').at(-1)!)
    await vi.waitFor(() => expect(stack()).toEqual(left))
  }

  load.mockResolvedValue({Help: () => <Text>Ayuda</Text>})
  await open('/help')
  await vi.waitFor(() => screen.getByText('Ayuda'))
})

test('when a page changes its title, the new one gets the focus and names the tab', async () => {
  await open('/checkout')
  await press('Pagar')
  await vi.waitFor(() => expect(document.activeElement).toBe(screen.getByRole('status')))
  expect(document.title).toBe('Procesando el pago… · Orvel')
  go('paid')
  await vi.waitFor(() => expect(document.activeElement).toBe(screen.getByRole('heading')))
  expect(document.title).toBe('¡Aprobadísimo! · Orvel')
})

test('a title that appears during the waiting overlay gets the focus after that', async () => {
  render(<WaitingLayer />)
  await open('/late')
  const page = screen.getByRole('main')
  await vi.waitFor(() => expect(document.activeElement).toBe(page))
  let endWaiting = () => {}
  act(() => void (endWaiting = showWaiting()))
  await vi.waitFor(() => expect(document.activeElement).not.toBe(page))
  showTitle('Seguimientos')
  await vi.waitFor(() => expect(document.title).toBe('Seguimientos · Orvel'))
  act(endWaiting)
  await vi.waitFor(() => expect(document.activeElement).toBe(screen.getByRole('heading')))
})

test('a dialog is named after its title, also when that appears later or changes', async () => {
  act(
    () =>
      void ask(answer => (
        <DialogCard onClose={answer}>
          <Late />
        </DialogCard>
      )),
  )
  for (const title of ['Tu pedido', 'Tu pedido está listo']) {
    showTitle(title)
    await vi.waitFor(() => screen.getByRole('dialog', {name: title}))
  }
})

test('a control that loses the focus to the Enter key gets it back while the title stays the same', async () => {
  await open('/checkout')
  await vi.waitFor(() => expect(document.activeElement).toBe(screen.getByRole('heading')))
  const pay = screen.getByRole('button', {name: 'Pagar'})
  pay.focus()
  pay.blur()
  document.body.append(document.createElement('div'))
  await vi.waitFor(() => expect(document.activeElement).toBe(pay))
})

test('after a step back the focus returns to its element, also on a slow page', async () => {
  await open('/checkout')
  const pay = screen.getByRole('button', {name: 'Pagar'})
  pay.focus()
  await open('/help')
  vi.stubGlobal('requestAnimationFrame', () => 0)
  await act(async () => navigation.goBack())
  document.body.append(document.createElement('div'))
  await new Promise(resolve => setTimeout(resolve, 150))
  await vi.waitFor(() => expect(document.activeElement).toBe(pay))
})

test('the back control is rendered before the page is loaded', async () => {
  load.mockReturnValue(new Promise(() => {}))
  await open('/help')
  await press('Volver')
  await vi.waitFor(() => expect(stack()).toEqual(['/']))
})

test('a step back during the rendering of a page does not close it', async () => {
  load.mockResolvedValue({Help: () => <Text>Ayuda</Text>})
  const goBack = () => act(async () => navigation.goBack())
  await open('/help')
  await vi.waitFor(() => screen.getByText('Ayuda'))
  await goBack()

  await open('/help')
  expect(screen.queryByText('Ayuda')).toBeNull()
  await goBack()
  expect(stack()).toEqual(['/', '/help'])
  await vi.waitFor(() => screen.getByText('Ayuda'))
  await goBack()
  expect(stack()).toEqual(['/'])
})

test('the forward button restores pages, but no dialog that has ended', async () => {
  load.mockResolvedValue({Help: () => <Text>Ayuda</Text>})
  await open('/help')
  await vi.waitFor(() => screen.getByText('Ayuda'))
  act(() => void ask(() => <Text>¿Salir?</Text>))
  await open('/checkout')
  const before = navigation.getRootState()!
  const reset = (count: number) =>
    act(async () => navigation.reset({...before, index: count - 1, routes: before.routes.slice(0, count)}))
  for (const count of [3, 4]) {
    await reset(1)
    await reset(count)
    const left = ['/', '/help', '/checkout'].slice(0, count - 1)
    await vi.waitFor(() => expect(stack()).toEqual(left))
  }
})
