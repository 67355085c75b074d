import {makeAutoObservable, runInAction} from 'mobx'
import {paths} from '../../../network/endpoints'
import {postPersonasJson} from '../../../network/signedPost'
import {log} from '../../../platform/log'
import {userDataState} from '../../../session/appState'
import {pay, type PaymentState} from '../../../session/payments/payment'
import {refreshCampaigns} from '../../../session/refreshCampaigns'
import type {Exchange} from '../../../values/enumerations'
import {or, real, record, text} from '../../../values/records'
import type {CatalogProduct} from '../catalogue/catalogueApi'
import {logRedemptionEnd} from '../catalogue/catalogueEvents'
import {loyaltyCatalogue} from '../catalogue/LoyaltyCatalogController'

const readAnswer = record({codigoRespuesta: real, mensajeRespuesta: or(text, '')})

type Refusal = {status: Exchange; message: string}
type Spending = PaymentState<undefined, Refusal>

const refusals: Partial<Record<number, Exchange>> = {1: 'retry', 2: 'expired', 3: 'insufficient'}

/** Points are money: what can't be read may have been spent. */
async function send({codigoProducto, versionProducto}: CatalogProduct): Promise<Spending> {
  const datosVenta = {detallesVenta: [{codigoProducto, versionProducto, cantidad: 1}]}
  const {hasError, jsonResponse} = await postPersonasJson(paths.redemption, {datosVenta})
  if (hasError) return {kind: 'running'}
  try {
    const {codigoRespuesta: code, mensajeRespuesta: message} = readAnswer(jsonResponse.data)
    if (code === 4) return {kind: 'paid', receipt: undefined}
    const status = refusals[code]
    return status ? {kind: 'refused', refusal: {status, message}} : {kind: 'running'}
  } catch (error) {
    log.error('Exception message => ', error)
    return {kind: 'running'}
  }
}

/** Nobody can be asked about a redemption: the points that are left tell of it. */
async function lookAtPoints(price: number, before: number): Promise<Spending> {
  const points = await loyaltyCatalogue().refresh({tellsFailure: false})
  if (points === undefined) return {kind: 'running', isSilent: true}
  if (points === before) return {kind: 'unknown'}
  return points === before - price ? {kind: 'paid', receipt: undefined} : {kind: 'untold'}
}

/** One product that the person takes for their points. */
export class Redemption {
  status: Exchange | 'asking' | 'unclear' = 'asking'
  /** What the back end says of a refusal. */
  message = ''

  constructor(private product: CatalogProduct) {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  async run() {
    this.status = 'loading'
    this.message = ''
    const {codigoProducto, tituloProducto, precioProducto} = this.product
    const outcome = await pay({
      what: `canje:${codigoProducto}`,
      choice: tituloProducto,
      // What the person had before names the attempt.
      newId: () => String(userDataState.current.saldoPuntosOrvel),
      send: () => send(this.product),
      ask: before => lookAtPoints(precioProducto, Number(before)),
      every: 1000,
      times: 3,
    })
    const isPaid = outcome.kind === 'paid' || (outcome.kind === 'earlier' && !!outcome.paid)
    if (isPaid || outcome.kind === 'refused') logRedemptionEnd(this.product, isPaid)
    runInAction(() => {
      if (outcome.kind === 'refused') Object.assign(this, outcome.refusal)
      else this.status = isPaid ? 'ready' : 'unclear'
    })
    // Balance, products and coupons are right wherever the person goes next, also after a refusal.
    await Promise.all([loyaltyCatalogue().refresh({tellsFailure: false}), refreshCampaigns()])
  }
}
