import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {showAlert} from '@/design/dialogs'
import {OrvelToastController} from '@/design/toast'
import {openPayments} from '@/session/payments/openPayments'
import {payOnce} from '@/session/payments/payment'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {dropUser} from '@/session/perUser'
import {plan} from './AmbrelSubscriptionController'
import {planAdapter} from './planAdapter'

const visa: PaymentMethod = {
  code: 'visa',
  kind: 'oneclick',
  description: '',
  lastDigits: '',
  name: '',
  favouriteSince: '',
}

const status = {
  estadoPago: 'PAGADO',
  suscripcionEstado: 'PAGADO',
  transaccionId: '',
  tipoPlan: 'SUSCRIPCION',
  idPagoSuscripcion: 'amex',
  url_TC: '',
}

const noData = 'No fue posible obtener datos'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.clearAllMocks()
  dropUser()
})

test.each(['NO_APLICA', 'ELIMINADO', 'PAGADO', 'VENCIDO'])(
  'an order that was lost on its way is sent again, though an earlier plan is still "%s"',
  async suscripcionEstado => {
    let orders = 0
    backEnd({
      ambrelinput({body}) {
        const isOrder = body?.tipoTransaccion === 'telefono_usuarioplan_post'
        if (isOrder) return ++orders > 1 ? {status_code: '200', data: {}} : undefined
        const before = {...status, tipoPlan: 'BASICO', suscripcionEstado}
        return {status_code: '200', data: orders > 1 ? status : before}
      },
    })
    const order = {planId: 'mensual', method: visa}
    const end = payOnce(planAdapter, {what: 'plan', id: 'mensual', order, total: 9990, words: '$9.990', price: 'fixed'})
    await vi.advanceTimersByTimeAsync(10_000)
    expect(await end).toMatchObject({kind: 'paid'})
    expect(orders).toBe(2)
  },
)

test.each<[string, ReturnType<typeof planAdapter.post>]>([
  ['is lost', Promise.resolve({kind: 'nothing', noResponse: true})],
  ['does not come', new Promise(() => {})],
])('an order whose response %s is not repeated while the back end works on it', async (_, response) => {
  const post = vi.spyOn(planAdapter, 'post').mockReturnValue(response)
  backEnd({
    ambrelinput: ({body}) =>
      body?.tipoTransaccion === 'telefono_planes_get'
        ? {status_code: '200', data: [{fijo: {valor: 9990}, id: 'mensual'}]}
        : {status_code: '200', data: {...status, tipoPlan: 'BASICO', suscripcionEstado: 'PAGANDO'}},
  })
  await plan().loadPlans()
  // After the first wait the user tries again, also with another card.
  for (const card of [visa, visa, {...visa, code: 'other', lastDigits: '0007'}]) {
    void plan().subscribe(card)
    await vi.advanceTimersByTimeAsync(125_000)
    expect(plan().step).toBe('unclear')
  }
  expect(post).toHaveBeenCalledOnce()
  post.mockRestore()
  await openPayments().end(() => true)
})

test.each([
  ['while the phone sleeps', 500, () => vi.setSystemTime(Date.now() + 60_000), visa],
  ['while a second attempt requests the price', 45_000, () => {}, visa],
  ['while another card is tried', 45_000, () => {}, {...visa, code: 'other'}],
])('an order that reaches the back end late, %s, is not repeated', async (_, ms, sleep, card) => {
  let arrivesAt = Infinity
  let repeated = 0
  backEnd({
    ambrelinput({body}) {
      const isAtWork = Date.now() >= arrivesAt
      if (body?.tipoTransaccion !== 'telefono_usuarioplan_post') {
        const suscripcionEstado = isAtWork ? 'PAGANDO' : 'NO_APLICA'
        return {status_code: '200', data: {...status, tipoPlan: 'BASICO', suscripcionEstado}}
      }
      if (isAtWork) repeated++
      return undefined
    },
  })
  const buy = (method: PaymentMethod, price: () => Promise<number>) => {
    const order = {planId: 'mensual', method}
    return payOnce(planAdapter, {what: 'plan', id: 'mensual', order, total: 9990, words: method.code, price})
  }
  void buy(visa, async () => 9990)
  await vi.advanceTimersByTimeAsync(ms)
  if (ms < 1000) arrivesAt = Date.now()
  sleep()
  void buy(card, async () => {
    arrivesAt = Math.min(arrivesAt, Date.now())
    return 9990
  })
  await vi.advanceTimersByTimeAsync(60_000)
  expect(repeated).toBe(0)
  await openPayments().end(() => true)
})

test.each([
  ['says nothing of a plan', undefined, false],
  ['knows that there is none', 'BASICO', true],
])('a user is offered a plan when the back end %s: %s, %s', async (_, tipoPlan, isOffered) => {
  const server = backEnd({
    ambrelinput: ({body}) =>
      body?.tipoTransaccion === 'telefono_usuarioconsulta_get'
        ? {status_code: '200', data: {...status, tipoPlan}}
        : {status_code: '200', data: [{fijo: {valor: 9990}, id: 'mensual'}]},
  })
  const opened = plan().openSubscriptionSummary('landing')
  await vi.advanceTimersByTimeAsync(1000)
  const operations = server.to('ambrelinput').map(({body}) => body?.tipoTransaccion)
  expect(operations.includes('telefono_planes_get')).toBe(isOffered)
  expect(plan().offer?.price).toBe(isOffered ? 9990 : undefined)
  if (!isOffered) expect(showAlert).toHaveBeenCalledWith(expect.objectContaining({message: noData}))
  await opened
})

test.each([
  ['is paid', status, 0],
  ['was refused days ago', {...status, tipoPlan: 'BASICO', suscripcionEstado: 'NO_APLICA'}, 0],
  ['is on its way', {...status, tipoPlan: 'BASICO', suscripcionEstado: 'PAGANDO'}, 1],
])("the plan's page ends a payment without a response that %s", async (_, told, open) => {
  const order = {planId: 'mensual', method: visa}
  const attempt = {what: 'plan:mensual', id: 'mensual', order, total: 9990, words: '$9.990', handle: ''}
  await openPayments().keep({...attempt, sentAt: Date.now() - 600_000, lost: 0, isTaken: true})
  backEnd({ambrelinput: () => ({status_code: '200', data: told})})
  await plan().status.load()
  expect(await openPayments().all()).toHaveLength(open)
  await openPayments().end(() => true)
})

test.each([
  [
    'a plan that is ended',
    () => plan().unsubscribe(),
    {suscripcionEstado: 'ELIMINADO'},
    'Tu suscripción fue desactivada',
  ],
  [
    'another card',
    () => plan().changePaymentMethod(visa),
    {idPagoSuscripcion: 'visa'},
    'Tu tarjeta ha sido actualizada',
  ],
])('%s is reported correctly after a lost response', async (_, change, made, told) => {
  const silent = {suscripcionEstado: undefined, idPagoSuscripcion: undefined}
  for (const known of [made, silent, undefined]) {
    vi.clearAllMocks()
    backEnd({
      ambrelinput({body}) {
        const isQuestion = body?.tipoTransaccion === 'telefono_usuarioconsulta_get'
        return isQuestion && known ? {status_code: '200', data: {...status, ...known}} : undefined
      },
    })
    const ended = change()
    await vi.advanceTimersByTimeAsync(15_000)
    await ended
    if (known === made) expect(OrvelToastController.state).toMatchObject({message: told})
    else
      expect(showAlert).toHaveBeenCalledWith(
        expect.objectContaining({message: expect.stringContaining('No pudimos saber')}),
      )
  }
})
