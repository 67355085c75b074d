/*
 * Fetches the products to offer before the checkout and reports what became of the offer.
 * fetchOnce asks the back end and fills products, isDue then tells the cart flow that there is
 * something to show, and offer marks it as shown and sends a second request. The event id made at
 * the start of the fetch ties both requests to the report that goes with the order.
 */
import {makeAutoObservable, runInAction} from 'mobx'
import {resultOf} from '@/network/operation'
import {generateTransactionId} from '@/network/transactionId'
import {AmplitudService, type Properties} from '@/platform/analytics'
import type {StoreProduct} from '../catalogue/products'
import {sendRecommendationRequest} from '../storeApi'
import type {StoreVisit} from '../StoreVisit'

/** The products that the back end recommends for the cart. They are requested once in a visit, and offered once. */
export class CartRecommendations {
  products: StoreProduct[] = []
  /**
   * Empty until the first fetch begins, so it also serves as the mark that one was started.
   */
  private eventId = ''
  private wasShown = false

  constructor(private readonly visit: StoreVisit) {
    makeAutoObservable<CartRecommendations, 'visit'>(this, {visit: false}, {autoBind: true})
  }

  get isDue(): boolean {
    return this.products.length > 0 && !this.wasShown
  }

  /** The part of the order about recommendations; empty when none were offered. */
  get report() {
    return this.wasShown
      ? {informacionCdp: {evento_id: this.eventId, productos_agregados: this.visit.cart.recommended}}
      : {}
  }

  async fetchOnce(): Promise<void> {
    // The id is set before the request is awaited, so a second call during the wait stops here
    // too. It stays after a failure, which is therefore not retried.
    if (this.eventId) return
    this.eventId = generateTransactionId()
    const answer = await sendRecommendationRequest(this.body(0))
    // Without a result both defaults apply: products stays empty and nothing is offered.
    const {recomendaciones = [], cantidad_a_mostrar = 0} = resultOf(answer) ?? {}
    const skus = recomendaciones.map(({sku}) => sku)
    const isLate = answer.kind === 'lost' && answer.status === 0
    this.log('respuestaServicioRecomendacion', {
      productos_recomendados: skus.map(sku => ({sku})),
      resultado: answer.kind === 'answer' ? 'EXITO' : isLate ? 'TIMEOUT' : 'ERROR',
    })
    const offered = this.visit.catalogue.products.filter(({precio}) => precio > 0)
    // Keeps the back end's order and drops unknown or unpriced SKUs. For 7, 8, 9 with 8 priced at
    // 0 and two to show, 7 and 9 remain.
    const found = skus.flatMap(sku => offered.find(product => product.sku === sku) ?? [])
    // Cut after the lookup, so that dropped SKUs take up no place. Code after an await is outside
    // the action, hence runInAction.
    runInAction(() => (this.products = found.slice(0, cantidad_a_mostrar)))
  }

  /** Called when the recommendations are shown. */
  offer() {
    this.wasShown = true
    // From here on the list holds what was taken since the offer, which is what report sends.
    this.visit.cart.recommended = []
    const shown = this.products.map(({sku, nombre, precio}) => ({sku, nombre, precio}))
    this.log('visualizacionRecomendacion', {productos_recomendados: shown})
    const report = {...this.body(1), skus_recomendados_mostrados: this.products.map(({sku}) => sku)}
    void sendRecommendationRequest(report)
  }

  log(event: string, properties: Properties = {}) {
    AmplitudService.logEvent(event, {
      funnel: 'Scan & Go',
      nombre_recomendacion: 'Ultimo Antojo',
      tienda_codigo: this.visit.store.ubicacionId,
      ...properties,
    })
  }

  /**
   * Version 0 goes with the fetch, 1 with the display; both carry the cart as it is at that
   * moment.
   */
  private body(version: 0 | 1) {
    const carro = this.visit.cart.lines.map(({product, quantity}) => ({sku: product.sku, cantidad: quantity}))
    return {version, evento_id: this.eventId, ubicacion_id: this.visit.store.ubicacionId, carro}
  }
}
