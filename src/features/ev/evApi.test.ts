import {afterEach, expect, test, vi} from 'vitest'
import {backEnd} from '@test/backEnd'
import {getChargeStatus, userRequestForPlan} from './evApi'

afterEach(() => void vi.unstubAllGlobals())

const charge = {
  estado: 'CERRADO',
  estadoPago: 'PENDIENTE',
  estadoCierre: 'OK',
  tipoPlan: 'BASICO',
  tipoAlimentacion: 'RAPIDO',
  periodosCarga_porcentaje: 80,
  deltaTiempo: 60,
  tiempoTotalCarga: 1800,
  ventaTotal: 5000,
  descuentoTotal: 487,
  costoTotal: 4513,
}

test.each([
  [{}, {payment: 'pending', closing: 'ok', planType: 'basic', subtotal: 5000, total: 4513, percent: 80, seconds: 1800}],
  [{costoTotal: undefined}, {subtotal: 5000, total: undefined}],
  [
    {costoTotal: '12.000', ventaTotal: undefined},
    {subtotal: undefined, total: undefined},
  ],
  [
    {estadoPago: undefined, estadoCierre: undefined, tipoPlan: undefined},
    {payment: 'unknown', closing: 'unknown'},
  ],
  [
    {estadoPago: 'DEVUELTO', estadoCierre: 'NOK'},
    {payment: 'unknown', closing: 'nok', planType: 'basic'},
  ],
  [
    {tiempoTotalCarga: undefined, periodosCarga_porcentaje: -1},
    {seconds: undefined, percent: undefined},
  ],
])('missing keys of a charge are unknown: %j', async (told, known) => {
  backEnd({ambrelinput: () => ({status_code: '200', data: {...charge, ...told}})})
  expect(await getChargeStatus('id')).toMatchObject({kind: 'answer', data: known})
})

test('a status without keys tells neither that there is a plan nor that there is none', async () => {
  backEnd({ambrelinput: () => ({status_code: '200', data: {}})})
  const unknown = {chargeId: undefined, plan: undefined, planMethodId: undefined, planPayment: 'unknown'}
  expect(await userRequestForPlan()).toMatchObject({kind: 'answer', data: unknown})
})
