import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {showAlert} from '@/design/dialogs'
import {OrvelToastController} from '@/design/toast'
import type {PaymentMethod} from '@/session/payments/paymentMethods'
import {plan} from './AmbrelSubscriptionController'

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

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.clearAllMocks()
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
])('%s is told as it is when the answer is lost', async (_, change, made, told) => {
  for (const known of [made, undefined]) {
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
    if (known) expect(OrvelToastController.state).toMatchObject({message: told})
    else
      expect(showAlert).toHaveBeenCalledWith(
        expect.objectContaining({message: expect.stringContaining('No pudimos saber')}),
      )
  }
})
