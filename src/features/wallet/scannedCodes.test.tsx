/*
 * Tests what happens to the navigation stack when the data of a scanned code arrive after another
 * page has been opened on top. The two code pages run in a real native stack, among routes that
 * are mostly empty. `show` mounts that stack and attaches the `navigation` ref, so it has to come
 * first. `leaveDuring` then opens the page, covers it, answers its request and uncovers it, and
 * each test checks which routes are left.
 */
import {NavigationContainer} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {act, render, screen} from '@testing-library/react'
import type {ComponentType} from 'react'
import {expect, test, vi} from 'vitest'
import {press} from '@test/person'
import {closeRoute, navigation, openRoute, openRoutes, type RouteName} from '@/design/navigation'
import {QuestionScreen} from '@/design/questions'
import {QrPaymentScreen} from './charges/qr/QrPaymentScreen'
import {readChargeQrForPayer} from './charges/qr/qrChargesApi'
import {readCashCode} from './funding/cash/cashApi'
import {CashCodeScreen} from './funding/cash/CashConfirmScreen'

vi.mock('@/features/pin', () => ({getSavedPinOrAsk: async () => ({pinStatus: 'valid', pin: '271828'})}))
vi.mock('./charges/qr/qrChargesApi', () => ({
  findEarlierQrPayment: async () => undefined,
  readChargeQrForPayer: vi.fn(),
}))
vi.mock('./funding/cash/cashApi', () => ({readCashCode: vi.fn()}))

const Stack = createNativeStackNavigator<Record<string, object | undefined>>()
const Empty = () => null
const stack = () => openRoutes().map(({name}) => name)
/**
 * The async `act` lets the effects and promises that a new page starts settle before the test goes
 * on.
 */
const open = (name: string, params?: object) => act(async () => openRoute(name as RouteName, params as undefined))

/**
 * The stack starts on its first screen, `/hq`, which is therefore the bottom entry of each
 * expected stack.
 */
function show(path: string, page: ComponentType<never>) {
  render(
    <NavigationContainer ref={navigation}>
      <Stack.Navigator>
        <Stack.Screen name="/hq" component={Empty} />
        <Stack.Screen name={path} component={page as ComponentType<object>} />
        <Stack.Screen name="/orvelpay/efectivo/confirmar" component={Empty} />
        <Stack.Screen name="/promociones" component={Empty} />
        <Stack.Screen name="page" component={QuestionScreen} />
      </Stack.Navigator>
    </NavigationContainer>,
  )
}

/** Opens a page from a push notification while the data of a scanned code are loading, and closes it after the response. */
async function leaveDuring<Response>(path: string, request: () => Promise<Response>, response: Response) {
  // The promise executor runs at once and puts the real `resolve` into `respond`, so the request
  // stays pending until the test answers it.
  let respond: (response: Response) => void = () => {}
  vi.mocked(request).mockReturnValue(new Promise(resolve => (respond = resolve)))
  await open(path, {codigo: 'd1234567', mensajeId: '7'})
  await open('/promociones')
  await act(async () => respond(response))
  // The response has arrived by now, yet the stack must be unchanged: a late result may neither
  // replace nor close the page that the user has in front.
  expect(stack()).toEqual(['/hq', path, '/promociones'])
  // With `/promociones` closed, the code page is in front again and may do what it held back.
  await act(async () => closeRoute())
}

test('a till’s operation opens in place of the page that loads it, and of no other', async () => {
  const path = '/orvelpay/efectivo/codigo'
  show(path, CashCodeScreen)
  // After the closing, `/hq` and the code page would be left. The confirmation replaces the
  // latter, so going back from it doesn't lead to a page that loads the code again.
  await leaveDuring(path, readCashCode as () => Promise<object>, {tipo_movimiento: 'RETIRO_EFECTIVO'})
  expect(stack()).toEqual(['/hq', '/orvelpay/efectivo/confirmar'])
})

test('a QR charge that can’t be paid closes its own page, after its message', async () => {
  const path = '/orvelpay/pago-qr'
  show(path, QrPaymentScreen)
  // For this response the page shows the title as a message, and it closes when the button of the
  // message is pressed.
  await leaveDuring(path, readChargeQrForPayer as () => Promise<object>, {title: 'Ya está pagado', message: ''})
  await screen.findByText('Ya está pagado')
  await press('Ir al inicio')
  expect(stack()).toEqual(['/hq'])
})
