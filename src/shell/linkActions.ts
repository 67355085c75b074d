import {showMessage} from '@/design/dialogs'
import {openRoute, type RouteName} from '@/design/navigation'
import {handleQrLoginLink} from '@/features/account'
import {openBillPayment, openCategorySearch, openCompanySearch, openRutSearch} from '@/features/bills'
import {openTrackingFromLink} from '@/features/courier'
import {openEvStationsMap, resumeChargeInProgress, resumeFinishedCharge} from '@/features/ev'
import {endOfRefuelling, openRefuelReceipt} from '@/features/fuel'
import {openInformativeDetailLink} from '@/features/home'
import {openLoyaltyOnboardingForNonMembers} from '@/features/loyalty'
import {loadParkingHome} from '@/features/parking'
import {openRemittancesModule} from '@/features/remittances'
import {openHomeScanner} from '@/features/scanner'
import {enterStore, openCampaignLink, openStore, openStoreOrder} from '@/features/store'
import {returnToWallet, openCardsHub, openDigitalCard, openInWallet, openPhysicalCard} from '@/features/wallet'
import {openWebViewFromLink} from '@/features/webview'
import {AmplitudService} from '@/platform/analytics'
import {log} from '@/platform/log'
import {userDataState} from '@/session/appState'
import {goToHQ, refreshPerson, openFreshHome} from '@/session/home'
import {wholePhone} from '@/values/phones'
import {openWalletService} from './openWalletService'

/** Query parameters of a link. */
type Query = Partial<Record<string, string>>
type LinkAction = (query: Query) => unknown

const to =
  <Name extends RouteName>(...route: Parameters<typeof openRoute<Name>>): LinkAction =>
  () =>
    openRoute(...route)

const wallet =
  (action: LinkAction): LinkAction =>
  query =>
    openWalletService(() => action(query))

function openWalletHome({
  utm_source = null,
  utm_campaign = null,
  utm_medium = null,
}: Partial<Record<string, string | null>>) {
  AmplitudService.logEvent('deepLinkOrvelPay', {utm_source, utm_campaign, utm_medium})
  return returnToWallet()
}

function openOrderLink({pedidoId, pedido_id}: Query) {
  const id = pedidoId || pedido_id
  return id ? openStoreOrder(id) : log.debug('[redirectDynamicLink] no order')
}

function openStoreLink({id_tienda, id_promocion, id_cupon, ...others}: Query) {
  const origin = 'DYNAMICLINK'
  const campaign = id_promocion
    ? {kind: 'promotion' as const, id: id_promocion}
    : id_cupon
      ? {kind: 'coupon' as const, id: id_cupon}
      : undefined
  if (id_tienda) return openStore(id_tienda, {origin, campaign})
  if (campaign) return openCampaignLink(campaign.kind, campaign.id)
  return Object.keys(others).length ? goToHQ() : enterStore(origin)
}

function openSelfServiceReceipt({id}: Query) {
  if (id) return openRefuelReceipt(id)
  return showMessage({
    message: 'Error obteniendo datos del comprobante de combustible autoservicio',
    primaryLabel: 'Aceptar',
  })
}

const remittances = (tab: number) => () => openRemittancesModule(tab)

/** The action of each path. */
const links: Record<string, LinkAction> = {
  '/home': () => openFreshHome(),
  '/ayuda': to('/ayuda'),
  '/perfil_usuario': to('/profile'),
  '/loginqr': handleQrLoginLink,
  '/webview': openWebViewFromLink,
  '/detalleinformativo': openInformativeDetailLink,
  '/escanear': openHomeScanner,

  '/fidelidad': to('/brio'),
  '/cupones': to('/coupons'),
  '/promociones': to('/promotions'),
  '/catalogo': to('/catalog'),
  async '/misiones'() {
    await openLoyaltyOnboardingForNonMembers()
    return (await refreshPerson()) && openRoute('/missions')
  },
  '/n/': to('/share_and_win'),
  '/comparte': to('/share_and_win'),
  '/misreferidos': to('/share_and_win'),
  '/codigo_promocional': to('/redeem_manual'),
  '/referidos': ({codigo}) => codigo && openRoute('/redeem_manual', {codigo}),

  '/metodos_pago': to('/payment_methods'),
  '/historial_transacciones': to('/transaction_history'),
  '/pago_qr': ({qr_id = ''}) => openRoute('/pago-qr', {qrId: qr_id}),
  [endOfRefuelling]: openSelfServiceReceipt,

  '/mapa': to('/map/worlds'),
  '/mapa_filtroEdsAutoservicio': to('/map/worlds'),
  '/mapa_ambrel': to('/map/worlds', {tab: 3}),

  '/landingambrel': to('/ambrel'),
  '/ambrel_bannerMapa': () => openEvStationsMap(),
  '/ambrel_cargaEnCurso': resumeChargeInProgress,
  '/ambrel_cargaFinalizada': resumeFinishedCharge,

  '/launcher_tindra': openStoreLink,
  '/scango': openOrderLink,
  '/tienda/estado_pedido': openOrderLink,

  '/orvelpayhome': openWalletHome,
  // Only the phone number is used: a link could combine a friend's name with a stranger's number.
  '/billetera_cobros_pagos'({phone: text = ''}) {
    const phone = wholePhone(text)
    return phone && openInWallet(() => openRoute('/orvelpay/contacto', {phone}))
  },
  '/abonoorvelpay': wallet(to('/orvelpay/abono')),
  '/historialorvelpay': wallet(to('/orvelpay/movimientos')),
  '/subhomeTarjetas': wallet(openCardsHub),
  '/activaciontarjeta': wallet(openDigitalCard),
  '/tarjetasautorizacion': wallet(({codigo = ''}) => openRoute('/orvelpay/tarjetas/autorizar', {codigo})),
  '/orvelpayhometarjetas': wallet(
    ({tarjetatipo}) => tarjetatipo && (tarjetatipo === 'F' ? openPhysicalCard() : openDigitalCard()),
  ),
  '/cambiar_pin_orvelpay': () =>
    openRoute(
      userDataState.current.usuario.estadoBilletera !== 'none' ? '/orvelpay/cambiar-pin' : '/orvelpay/inscripcion',
    ),

  '/pagodecuentas': openBillPayment,
  '/busquedarut': openRutSearch,
  '/busquedacategoria': openCategorySearch,
  '/busquedaconvenio': openCompanySearch,

  '/remesas_simular': remittances(0),
  '/remesas_movimientos': remittances(1),
  '/remesas_destinatarios': remittances(2),

  '/bipapp': to('/zez'),
  '/zez': to('/zez'),

  '/parkinghome': () => loadParkingHome(),
  '/parkingpago': () => loadParkingHome({target: 'debts'}),
  '/parkingestacionamiento': ({patente}) => loadParkingHome({target: 'car', carId: patente}),

  '/tracking': to('/nimbo'),
  '/trackingnimboexpress': to('/nimbo'),
  '/tracking_orden': ({os}) => openTrackingFromLink(os),
  '/trackingnimboexpress_orden': ({os}) => openTrackingFromLink(os),

  '/landing_huelladecarbono': to('/huella-de-carbono'),
}

export async function followLink(link: string): Promise<void> {
  // Some messages only name the path.
  const {pathname, searchParams} = new URL(link, 'https://app')
  const action = links[pathname]
  if (action) await action(Object.fromEntries(searchParams))
  else log.debug(`[redirectDynamicLink] Undefine function for key ${pathname}`)
}
