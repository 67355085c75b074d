import {makeAutoObservable, runInAction} from 'mobx'
import {AppConfig, paths} from '../../../network/endpoints'
import {postPersonasJson, type SignedPostResponse} from '../../../network/signedPost'
import {generateTransactionId} from '../../../network/transactionId'
import {log} from '../../../platform/log'
import {pay, type PaymentState} from '../../../session/payments/payment'
import {refreshCampaigns} from '../../../session/refreshCampaigns'
import type {Exchange} from '../../../values/enumerations'
import {or, real, record, text, type Read} from '../../../values/records'
import type {CatalogProduct} from '../catalogue/catalogueApi'
import {logRedemptionEnd} from '../catalogue/catalogueEvents'
import {loyaltyCatalogue} from '../catalogue/LoyaltyCatalogController'

const readAnswer = record({codigoRespuesta: real, mensajeRespuesta: or(text, '')})
const readApproval = record({puntosUsados: real, codigoTx: text, medioPago: text})

type Refusal = {status: Exchange; message: string}
type Spending = PaymentState<Read<typeof readApproval>, Refusal>

const refusals: Partial<Record<number, Exchange>> = {1: 'retry', 2: 'expired', 3: 'insufficient'}

/** Points are money: what can't be read may have been spent, and is asked for before it is sent again. */
function toSpending({hasError, jsonResponse}: SignedPostResponse): Spending {
  if (jsonResponse.statusCode === '404') return {kind: 'unknown'}
  if (hasError) return {kind: 'running'}
  try {
    const {codigoRespuesta: code, mensajeRespuesta: message} = readAnswer(jsonResponse.data)
    if (code === 4) return {kind: 'paid', receipt: readApproval(jsonResponse.data)}
    const status = refusals[code]
    return status ? {kind: 'refused', refusal: {status, message}} : {kind: 'running'}
  } catch (error) {
    log.error('Exception message => ', error)
    return {kind: 'running'}
  }
}

async function send({codigoProducto, versionProducto}: CatalogProduct, idTransaccion: string) {
  const datosVenta = {detallesVenta: [{codigoProducto, versionProducto, cantidad: 1}]}
  return toSpending(await postPersonasJson(paths.redemption, {datosVenta, idTransaccion}))
}

async function ask(idTransaccion: string) {
  const query = `?idTransaccion=${encodeURIComponent(idTransaccion)}`
  const options = {method: 'GET', baseUrl: AppConfig.endpoints.peopleBase, timeout: 10} as const
  return toSpending(await postPersonasJson(paths.redemption + query, {idTransaccion}, options))
}

/** One product that the person takes for their points. */
export class Redemption {
  status: Exchange | 'asking' = 'asking'
  /** What the back end says of a refusal. */
  message = ''

  constructor(private product: CatalogProduct) {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  async run() {
    this.status = 'loading'
    this.message = ''
    const outcome = await pay({
      what: `canje:${this.product.codigoProducto}`,
      newId: generateTransactionId,
      send: id => send(this.product, id),
      ask,
      every: 1000,
      times: 3,
    })
    logRedemptionEnd(this.product, outcome.kind === 'paid')
    runInAction(() => {
      if (outcome.kind === 'refused') Object.assign(this, outcome.refusal)
      else this.status = outcome.kind === 'paid' ? 'ready' : 'retry'
    })
    if (outcome.kind !== 'paid') return
    // Balance and coupons are right wherever the person goes next.
    await Promise.all([loyaltyCatalogue().refresh({tellsFailure: false}), refreshCampaigns()])
  }
}
