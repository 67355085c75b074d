/*
 * Takes a cart from its price to the end of its payment. PricedSale asks for prices with the data
 * from describeSale() and hands each answer to judgeCoupon(), which may drop the coupon. pay()
 * needs a method and a price, offers coupons, gets the authorisation and calls send(), which
 * remembers the order in the cart before it goes out. Every outcome passes through end(), which
 * sets the step that the pages show and decides whether the cart is kept, renewed or replaced. An
 * unclear payment can only be queried, not sent again, from its step.
 */
import {compareStructural, makeAutoObservable} from 'mobx'
import {showMessage} from '@/design/dialogs'
import {pageInFront, type PageHandle} from '@/design/pageHandle'
import {tellFailure, type Unmade} from '@/network/change'
import type {Json} from '@/network/http'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {DeviceBloc, unknownDevice} from '@/platform/device'
import {userDataState} from '@/session/appState'
import {refreshCampaigns} from '@/session/refreshCampaigns'
import {storeRemoteSettings} from '@/session/remoteSettings'
import {pay, type OutcomeOfOne} from '@/session/payments/payment'
import {askAgain} from '@/session/payments/recall'
import {wireMethodOf, type PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import {paymentInWords, withMethod} from '@/session/payments/words'
import {localTimeText} from '@/values/dates'
import {PaymentType} from '@/values/enumerations'
import type {AnyText} from '@/values/records'
import {couponExpiryShortLabel, discountsOf, type OfferedCoupon} from '@/features/loyalty'
import {authoriseMethod, remindOfCoupons, type SalePreauthorization} from '@/features/payments'
import type {StoreCart} from '../cart/StoreCart'
import {PricedSale} from '../saleTotal/PricedSale'
import {describeLines, logCartError, logComponent, logTaggedView} from '../storeEvents'
import {storeModule} from '../StoreModule'
import type {StoreCoupon} from '../storeApi'
import type {StoreVisit} from '../StoreVisit'
import {judgeCoupon} from './judgeCoupon'
import {orderBody, soldItems} from './orderBody'
import {nameOfOrder, orderAdapter, type PaidOrder} from './orderAdapter'

/**
 * A paid end needs only the receipt, so that an earlier order that turns out to be paid can end
 * the checkout in the same way as a new one.
 */
type OrderEnd = {kind: 'paid'; receipt: PaidOrder} | Exclude<OutcomeOfOne<PaidOrder, string>, {kind: 'paid'}>

type Step =
  | {kind: 'checkout' | 'processing'}
  /** The wait is over, and the end of the payment is not known. */
  | {kind: 'unclear'; askAgain: () => unknown; message?: string}
  | ({kind: 'approved'} & PaidOrder)
  | {kind: 'refused'; reason: string}

async function tellNoPrice(failure: Unmade) {
  // A lost request without a status had no answer at all; only that case is logged as a cart
  // error.
  if (failure.kind === 'lost' && failure.status === undefined) logCartError('Error autorizando la transaccion')
  await tellFailure(failure, {
    title: failure.kind === 'lost' ? 'Tuvimos un problema de conexión' : undefined,
    message: 'Por favor vuelve a intentarlo',
    button: 'ENTENDIDO',
  })
}

const toOffered = (coupon: StoreCoupon): OfferedCoupon => ({
  cuponId: coupon.cuponId,
  TituloCupon: coupon.titulo,
  DescripcionCupon: coupon.descripcionCupon,
  CodigoImagen: coupon.codigoImagen,
  CodigoQrCupon: coupon.codigoQr,
  FechaExpiracion: coupon.fechaExpiracion,
  expiry: couponExpiryShortLabel({FechaExpiracion: coupon.fechaExpiracion}),
})

const tellWalletIsClosed = () =>
  showMessage({
    title: '¡No hemos podido realizar tu pago!',
    message: 'Para pagar tienes que recuperar tu cuenta Orvel Pay o cambiar tu medio de pago.',
    primaryLabel: 'Entendido',
  })

/** The checkout of a cart. Each "Continuar" on the cart's page creates a new one. */
export class StoreCheckout {
  step: Step = {kind: 'checkout'}
  /** The text of the waiting page. */
  progress = ''
  readonly sale: PricedSale
  /** The store has accepted the order: a refusal after that comes from the bank. */
  isTaken = false
  /**
   * The cart at the time of creation. `visit.cart` may be replaced later, and isOvertaken compares
   * the two.
   */
  readonly cart: StoreCart
  /** The order's data for analytics. Stored, because the result may be known much later. */
  private purchase: Json = {}
  /** The coupon that the user opened the store for. */
  private readonly wantedId: string | undefined

  constructor(private readonly visit: StoreVisit) {
    this.cart = visit.cart
    const {redeeming} = visit
    // Must be set before `coupons` is read below, as isWanted compares with it. A visit may also
    // redeem something without a cuponId, which leaves this undefined.
    this.wantedId = redeeming && 'cuponId' in redeeming ? redeeming.cuponId : undefined
    this.sale = new PricedSale(
      () => this.describeSale(),
      (price, isChosenAnew) => this.judgeCoupon(price, isChosenAnew),
      tellNoPrice,
    )
    const coupon = this.coupons.find(this.isWanted)
    // Selects the wanted coupon before the first price is asked for, so that this price already
    // includes it. If the campaigns are not loaded yet, nothing is selected.
    if (coupon) this.sale.coupon.toggle(coupon)
    // autoBind lets changeCoupon and askAgain be handed out as plain functions, to the coupon
    // reminder and to the step 'unclear'. The excluded fields are not made observable here.
    makeAutoObservable<this, 'visit' | 'purchase'>(
      this,
      {sale: false, visit: false, cart: false, purchase: false},
      {autoBind: true},
    )
  }

  /** Another page of this store, on top of this one, has paid or changed the cart. */
  get isOvertaken(): boolean {
    // Compares the goods, not the cart objects, so an equal cart does not count. Other steps are
    // left out, because a paid order replaces the visit's cart itself and its result must stay on
    // the page.
    return this.step.kind === 'checkout' && !compareStructural(soldItems(this.visit.cart), soldItems(this.cart))
  }

  private readonly isWanted = ({cuponId}: OfferedCoupon) => cuponId === this.wantedId

  /** The coupons that this store takes; the one that the user opened the store for comes first. */
  get coupons(): OfferedCoupon[] {
    const coupons = (this.visit.campaigns.value?.cuponesValidosTienda ?? []).map(toOffered)
    // Filtering twice keeps the given order within both parts.
    return [...coupons.filter(this.isWanted), ...coupons.filter(coupon => !this.isWanted(coupon))]
  }

  private get couponsForCart(): OfferedCoupon[] {
    const skus = new Set(this.cart.lines.map(({product}) => product.sku))
    // One product from any group is enough: a coupon with the groups [1, 2] and [3] fits a cart
    // that only has sku 3, although it may need more products to apply.
    const fitting = this.visit.campaigns.value?.cuponesValidosTienda.filter(({productos}) =>
      productos.flat().some(sku => skus.has(sku)),
    )
    // Goes through `coupons` to keep its order, with the wanted one first. While the campaigns are
    // not loaded, nothing fits.
    return this.coupons.filter(({cuponId}) => fitting?.some(coupon => coupon.cuponId === cuponId))
  }

  /** One line for each coupon and promotion, with the sum of its discounts. */
  get discounts(): {label: AnyText; pesos: number}[] {
    const coupons = discountsOf(this.sale.applied).map(({cuponId: id, GlosaCupones: label, pesos}) => ({
      id,
      label,
      pesos,
    }))
    const promotions = this.cart.discounts.map(({catalogoId, descuento}) => ({
      id: catalogoId,
      label: 'Descuento promoción',
      pesos: descuento,
    }))
    // Merged separately, so that a coupon and a promotion with the same id stay two lines.
    return [...merged(coupons), ...merged(promotions)]
  }

  async choose(method: PaymentMethod, isFromList = false) {
    this.sale.setMethod(method)
    // When no price arrives, the sale goes back to the previous method. The events below still
    // name the method that the user tapped, because they use the parameter.
    await this.sale.ask()
    const {name, kind} = method
    logComponent('radioButton_clic', 'tieEcoTx', 'radioButton_metodosPago', {
      radioButton_cta: name,
      tarjeta_nombre: name,
    })
    AmplitudService.logEvent('cambiarMetodoPagoTiendaSG', {
      metodo_de_pago: PaymentType[kind],
      origen: isFromList ? 'MODAL' : 'CHECKOUT',
    })
  }

  async changeCoupon({cuponId, DescripcionCupon}: OfferedCoupon) {
    // Runs after the selection has changed: with nothing selected, the coupon in the parameter is
    // the one that was removed.
    if (!this.sale.coupon.selectedCoupon) {
      AmplitudService.logEvent('removerCuponTiendaSG', {cupon_id: cuponId, cupon_descripcion: DescripcionCupon})
    }
    await this.sale.ask()
  }

  private describeSale() {
    const {cart} = this
    const {codigoEmpresa, ubicacionIdExterno, tipoOperacionComercial, tipoOrigen} = cart.store
    const lines = cart.lines.map(({product, quantity, total}) => ({
      CodigoProd: product.sku,
      DescriProd: product.nombre,
      CodigoGruProd: product.categoriaId,
      DescriGruProd: product.categoriaNombre,
      Unidad: 'UN',
      Cantidad: quantity,
      Precio: product.precio,
      Monto: total,
    }))
    const name = 'DESCUENTOS PROMOCIONES'
    const off = {CodigoProd: '111111', DescriProd: name, CodigoGruProd: '1', DescriGruProd: name, Unidad: 'UNI'}
    // All promotions together become one negative line: a discount of 300 is sent as price and
    // amount -300. It has to be added before the rows are counted below.
    if (cart.discounts.length) lines.push({...off, Cantidad: 1, Precio: -cart.discount, Monto: -cart.discount})
    return {
      CodigoEmpresa: codigoEmpresa,
      CodigoSitio: ubicacionIdExterno,
      CodigoTrx: cart.transactionId,
      MontoTotal: cart.toPay,
      FechaTrx: localTimeText(cart.createdAt).replace(/\D/g, '').slice(0, 14),
      CantidadFilas: lines.length,
      DetalleVenta: lines,
      tipoOperacionComercial,
      tipoOrigen,
    }
  }

  private judgeCoupon(price: SalePreauthorization, isChosenAnew: boolean) {
    const {coupon} = this.sale
    // Read before the coupon is cleared, since both conditions below still need to know what was
    // chosen.
    const {selectedCoupon: chosen} = coupon
    const isGood = judgeCoupon(chosen, price, this.cart.store, isChosenAnew)
    if (!isGood) coupon.clearSelectedCoupon()
    // The coupon may have been used on another phone: the new list no longer offers it.
    if (chosen && !isGood) void this.visit.campaigns.load()
    // The user or the sale has dropped the wanted coupon: the next checkout does not select it again.
    if (this.wantedId && !(chosen && isGood)) this.visit.cart.redeem('coupon')
  }

  /** Stays in the checkout when the user cancels before the payment begins. */
  async pay() {
    const {sale, cart} = this
    // Ends silently while the price is still being loaded or no method is chosen.
    if (!sale.method || !sale.price) return
    cart.beginOrder()
    const {store, transactionId} = cart
    // A missing couponState counts as '1'. With any other state the user is not reminded of
    // coupons.
    if (storeRemoteSettings.couponModal && (sale.price.couponState ?? '1') === '1') {
      const coupons = storeRemoteSettings.couponModalAppliesToCart ? this.couponsForCart : this.coupons
      const {codigoEmpresa: company, tipoOrigen: origin} = store
      const reminder = {coupons, state: sale.coupon, company, origin, onChange: this.changeCoupon}
      // The events report a reminder that has something to offer: with no coupons, or with one
      // already selected, they are left out.
      if (coupons.length && !sale.coupon.selectedCoupon) {
        logComponent('boton_clic', 'tieEcoTx', 'boton_pagarPedido', {boton_cta: 'pagarPedido'})
        firebaseGenericTag('pago_modalcupones_visualizacion', {tipo_origen: origin, id_empresa: company})
      }
      if (!(await remindOfCoupons(reminder))) return
    }
    firebaseGenericTag('tindra_sg_pago_pagar_pedido', {id_transaccion: transactionId})
    // The reminder may have added a coupon, which changes the price.
    const {method, price} = sale
    // Taken before the wait for the authorisation, during which another page may come to the
    // front.
    const page = pageInFront()
    // The wallet authorises the amount due, after discounts. Method and price were read together,
    // so they belong to each other.
    const authorised = await authoriseMethod(method, price.due, {tellClosed: tellWalletIsClosed})
    // Nothing has been remembered or sent so far, so the checkout simply stays as it is.
    if (!authorised) return
    const pagoData = {
      ...wireMethodOf(method),
      propina: 0,
      ...(authorised.wallet && {dataBilletera: authorised.wallet}),
    }
    await this.send(pagoData, price.due, withMethod(method), page)
  }

  private async send(pagoData: Json, total: number, method: string, page: PageHandle) {
    const {cart, visit, sale} = this
    const {CodigoTipoFidelidad, ValorFidelidad, DescripcionTipoFidelidad} = userDataState.current.fidelidadAsociada
    const fidelidadData = {
      codigoFidelidad: CodigoTipoFidelidad,
      codigoTipoFidelidad: CodigoTipoFidelidad,
      valorFidelidad: ValorFidelidad,
      descripcionTipoFidelidad: DescripcionTipoFidelidad,
      cupones: sale.coupon.code,
    }
    // Recorded before anything is sent. end() may report it only after askAgain(), when the sale
    // may have changed.
    this.purchase = this.describePurchase(pagoData.tipoFormaPago)
    this.begin('Conectando...')
    this.isTaken = false
    logTaggedView('tieTx_procesandoPago', 'Procesando Pago')
    const goods = cart.lines.map(({product, quantity}) => `${quantity} ${product.nombre}`)
    // These words also identify the purchase: total, goods, coupon, preparation and method. If one
    // of them differs, such as the card, an earlier order does not count as the same purchase.
    const words = paymentInWords(total, ...goods, sale.coupon.words, cart.needsPreparation && cart.preparation, method)
    // Comes before the request, so that the id is known to the cart even if no answer arrives.
    // end() forgets it again when the order was not paid.
    cart.rememberOrder()
    const outcome = await pay(orderAdapter, {
      what: nameOfOrder(cart.store),
      id: cart.transactionId,
      order: {body: orderBody(visit, cart, {pagoData, fidelidadData})},
      total,
      words,
      price: sale.confirm,
      page,
      onState: state => {
        // Other states do not touch the waiting page. 'nothing' may bring a message, but does not
        // reset isTaken.
        if (state.kind !== 'taken' && state.kind !== 'nothing') return
        if (state.kind === 'taken') this.isTaken = true
        if (state.message) this.tell(state.message)
      },
    })
    // 'earlier' means that a previous order was settled instead of sending this one. Without
    // `paid`, that order was not paid, and the user is back in the checkout to pay again.
    if (outcome.kind !== 'earlier') return this.end(outcome)
    const {paid} = outcome
    // An earlier order for the same products turned out to be paid, so this cart is paid.
    if (paid && outcome.words === words) return this.end({kind: 'paid', ...paid})
    // Must come first: isOvertaken is only true in the step 'checkout', and end() returns to it
    // before the visit gets a new cart.
    this.end({kind: 'notPaid'})
    // The order with another card or coupon was for this cart, too. This closes the checkout.
    if (paid && cart.orderIds.includes(paid.receipt.id)) visit.beginAnew()
  }

  /** Requests the state of the order. Never sends an order. */
  private async askAgain() {
    this.begin('Consultando...')
    // Calls the imported askAgain, not this method. The result takes the same way through end() as
    // that of a first attempt.
    this.end(await askAgain(orderAdapter, nameOfOrder(this.cart.store)))
  }

  private begin(progress: string) {
    this.progress = progress
    this.step = {kind: 'processing'}
  }

  /**
   * Settles the cart before it sets the step. 'notPaid' forgets the order, 'running' keeps its id
   * for a later attempt, 'refused' renews the cart but keeps its goods, and 'paid' starts a new
   * one. The purchase is reported only for the last two, because the others have no final result.
   */
  private end(outcome: OrderEnd) {
    const {cart, visit} = this
    switch (outcome.kind) {
      case 'notPaid':
        cart.forgetOrder()
        return (this.step = {kind: 'checkout'})
      case 'running':
        logCartError('Tiempo de espera agotado o cuota de reintentos cumplida')
        return (this.step = {kind: 'unclear', askAgain: this.askAgain, message: outcome.message})
      case 'refused':
        this.logPurchase('error')
        cart.renew()
        return (this.step = {kind: 'refused', reason: outcome.refusal})
      case 'paid': {
        const {id, order} = outcome.receipt
        this.logPurchase('exito')
        // The receipt may come without the order's data; the amount is then reported as 0.
        this.logEnd(id, order?.pagoData.montoPago ?? 0)
        visit.beginAnew()
        storeModule().endOrder(id)
        void refreshCampaigns()
        return (this.step = {kind: 'approved', id, order})
      }
    }
  }

  private tell(progress: string) {
    this.progress = progress
  }

  /**
   * monto_total is the cart's total and pago_total is what the user pays after the coupon, for
   * example 1000 and 700.
   */
  private describePurchase(metodo_de_pago: unknown) {
    const {cart, sale} = this
    const {origin, locationCase} = storeModule().entry
    return {
      tienda_codigo: cart.store.ubicacionId,
      transaccion_codigo: cart.transactionId,
      monto_total: cart.total,
      pago_total: sale.price?.due ?? 0,
      cupon_aplicado: !!sale.coupon.selectedCoupon,
      modalidad_entrega: cart.preparation,
      inicio_origen: origin,
      caso_ubicacion_origen: locationCase,
      metodo_de_pago,
      productos: describeLines(cart.lines),
    }
  }

  private logPurchase(resultado: 'exito' | 'error') {
    AmplitudService.logEvent('compraTiendaSG', {...this.purchase, resultado})
  }

  private logEnd(id: string, pesos: number) {
    const {kind} = storeModule().entry
    // Visits of this kind are not reported. Of the rest, 'scanGo' counts as the scanner and any
    // other kind as the home button.
    if (kind === 'autoMatch') return
    firebaseGenericTag(`tindra_sg_terminado_${kind === 'scanGo' ? 'escaner' : 'botonHome'}`, {
      id_transaccion: id,
      id_equipo: DeviceBloc.deviceData?.idCliente ?? unknownDevice,
      monto_total: pesos,
    })
  }
}

/** Adds up the lines with the same id. */
function merged(lines: {id: string | undefined; label: AnyText; pesos: number}[]) {
  const found = new Map<unknown, {label: AnyText; pesos: number}>()
  for (const line of lines) {
    // A line without an id becomes its own key, so two such lines are not added up.
    const {label, pesos, id = line} = line
    // The first label stays: 300 and 200 with the same id give one line of 500 under the label of
    // the first.
    found.set(id, {label: found.get(id)?.label ?? label, pesos: (found.get(id)?.pesos ?? 0) + pesos})
  }
  return [...found.values()]
}
