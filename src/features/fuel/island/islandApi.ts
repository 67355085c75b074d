import {paths} from '../../../network/endpoints'
import type {Json} from '../../../network/http'
import {askOperation, resultOf} from '../../../network/operation'
import {log} from '../../../platform/log'
import type {PaymentState} from '../../../session/payments/payment'
import {flag, list, or, real, record, text, whole, type Read} from '../../../values/records'
import {textForms} from '../../../values/textForms'

/* The payment engine of the sales that an attendant rings up. */

const islandSale = record({
  transaccion_id: text,
  transaccion_pos: text,
  monto_total: whole,
  empresa_id: text,
  sucursal_id: text,
  fecha_pos: text,
  productos: list(
    record({
      sku: text,
      grupo_sku: text,
      descripcion_sku: text,
      grupo_sku_descripcion: text,
      monto: whole,
      precio: whole,
      cantidad: real,
      unidad: text,
      es_combustible: flag,
    }),
  ),
})

export type IslandSale = Read<typeof islandSale>

/** The sale behind the code of the attendant's terminal; nothing when it cannot be read, `offline` when nobody answers. */
export async function leeventa(qr: string): Promise<IslandSale | 'offline' | undefined> {
  const options = {timeout: 120, showLoader: true}
  const answer = await askOperation(paths.fuelPayment, 'motorpagoorvelapp_leeventa_get', {qr}, sale => sale, options)
  if (answer.kind === 'lost') return 'offline'
  if (answer.kind === 'refused') return undefined
  try {
    const sale = islandSale(answer.data)
    const productos = sale.productos.map(textForms.ProductVentaEnIsla)
    log.debug('[leeventa] ', textForms.VentaEnIsla({...sale, productos}))
    return sale
  } catch (error) {
    log.error('[leeventa] an error occurred fetching data: ', error)
    return undefined
  }
}

type State = PaymentState<undefined, string>

const engineAnswer = record({
  status_code: text,
  user_message: or(text, ''),
  data: or(record({tiempo_caducidad: or(whole, 60), estado_cierre: or(text, '')}), {
    tiempo_caducidad: 60,
    estado_cierre: '',
  }),
})

/** Begins the payment. `validFor` tells for how many seconds the engine follows it; nothing when it has not answered. */
export async function iniciapago(order: Json): Promise<{state: State; validFor?: number}> {
  const answer = await askEngine('motorpagoorvelapp_iniciapago_post', order)
  if (answer?.status_code === '500') return {state: {kind: 'refused', refusal: answer.user_message}}
  return {state: {kind: 'running'}, validFor: answer?.data.tiempo_caducidad}
}

export async function consultapp(transaccion_id: string): Promise<State> {
  const answer = await askEngine('motorpagoorvelapp_consultaapp_get', {transaccion_id}, 10)
  switch (answer?.status_code) {
    case '200':
      if (answer.data.estado_cierre.toUpperCase() === 'CERRADA_OK') return {kind: 'paid', receipt: undefined}
      return {kind: 'refused', refusal: answer.user_message}
    case '500':
      return {kind: 'refused', refusal: answer.user_message}
    case '400':
      return {kind: 'unknown'}
    default:
      return {kind: 'running'}
  }
}

/** An answer that did not come, or cannot be read, says nothing of the money; what its codes mean is the caller's. */
const askEngine = async (operation: string, body: Json, timeout = 120) =>
  resultOf(
    await askOperation(paths.fuelPayment, operation, body, (_, answer) => engineAnswer(answer), {
      timeout,
      accepts: () => true,
    }),
  )
