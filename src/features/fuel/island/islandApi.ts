import {paths} from '@/network/endpoints'
import type {Json} from '@/network/http'
import {askOperation} from '@/network/operation'
import {log} from '@/platform/log'
import {stateAfterOrder, type PaymentState} from '@/session/payments/paymentAdapter'
import type {SaleRefusal} from '@/session/payments/saleAdapter'
import {
  flag,
  or,
  orUnreadable,
  real,
  looseRecord as record,
  text,
  whole,
  wholeList,
  words,
  type Read,
} from '@/values/records'
import {textForms} from '@/values/textForms'

/* The payment engine of the sales that an attendant rings up. */

const islandSale = record({
  transaccion_id: text,
  transaccion_pos: text,
  monto_total: whole,
  empresa_id: text,
  sucursal_id: text,
  fecha_pos: words,
  productos: wholeList(
    record({
      sku: text,
      grupo_sku: words,
      descripcion_sku: words,
      grupo_sku_descripcion: words,
      monto: whole,
      precio: whole,
      cantidad: real,
      unidad: words,
      es_combustible: or(flag, false),
    }),
  ),
})

export type IslandSale = Read<typeof islandSale>

/** The sale behind the code of the attendant's terminal; nothing when it cannot be read, `offline` when nobody answers. */
export async function leeventa(qr: string): Promise<IslandSale | {refusal: string} | 'offline' | undefined> {
  const options = {timeout: 120}
  const answer = await askOperation(paths.fuelPayment, 'motorpagoorvelapp_leeventa_get', {qr}, sale => sale, options)
  if (answer.kind === 'lost') return 'offline'
  if (answer.kind === 'refused') return {refusal: answer.message}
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

type State<Receipt> = PaymentState<Receipt, SaleRefusal>

const usualSeconds = 60
const engineAnswer = record({
  status_code: text,
  user_message: words,
  data: record({tiempo_caducidad: orUnreadable(whole, usualSeconds), estado_cierre: words}),
})

/** Whatever it says but "500" it has taken on, unless it failed itself. */
export async function sendIslandPayment(order: Json): Promise<State<never>> {
  const answer = await askEngine('motorpagoorvelapp_iniciapago_post', order)
  if (answer.kind !== 'answer') return stateAfterOrder(answer, refusal => refusal)
  const {status_code: code, user_message: message, data} = answer.data
  if (code === '500') return {kind: 'refused', refusal: {message, code}}
  return code.startsWith('5') ? {kind: 'silent'} : {kind: 'running', seconds: data.tiempo_caducidad}
}

export async function askIslandPayment(transaccion_id: string): Promise<State<undefined>> {
  const answer = await askEngine('motorpagoorvelapp_consultaapp_get', {transaccion_id}, 10)
  if (answer.kind !== 'answer') return {kind: 'silent'}
  const {status_code: code, user_message: message, data} = answer.data
  if (code === '200' && data.estado_cierre.toUpperCase() === 'CERRADA_OK') return {kind: 'paid', receipt: undefined}
  if (['200', '400', '500'].includes(code)) return {kind: 'refused', refusal: {message}}
  if (code === '404') return {kind: 'unknown'}
  return {kind: code.startsWith('2') ? 'running' : 'silent'}
}

/** What its codes mean is the caller's. */
const askEngine = (operation: string, body: Json, timeout = 120) =>
  askOperation(paths.fuelPayment, operation, body, (_, answer) => engineAnswer(answer), {timeout, accepts: () => true})
