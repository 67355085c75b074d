import {observable, runInAction} from 'mobx'
import {AppConfig} from '@/network/endpoints'
import {afterAbsence} from '@/platform/lifecycle'
import {log} from '@/platform/log'
import {remoteConfig, type RemoteValue} from '@/platform/services/remoteConfig'
import {byCode, RatingCaseType, type RatingType} from '@/values/enumerations'
import {pause, spread} from '@/values/pause'
import {flag, list, or, orUnreadable, record, text, whole, type Read, type Reader} from '@/values/records'

/* Settings that the back-end team can change remotely. Screens read the objects below, never Firebase. */

export const remoteDefaults: Record<string, RemoteValue> = {
  bannerOrder: '["banner_default"]',
  radio_tindra: 200,
  codigo_promocional: '',
  url_imagen: '',
  app_orvel_launcherButtons: '["{}"]',
  app_orvel_modalLauncherButtons: '["{}"]',
  app_orvel_promocion_cupones: true,
  app_orvel_orden_promociones: '[]',
  app_orvel_onboarding: '[]',
  app_orvel_recuperacion_activa: 0,
  ambrel_map: false,
  ambrel_suscripcion: false,
  ambrel_chip_historial: false,
  ambrel_suscripcion_banner: false,
  lista_tiendas: '["{}"]',
  ecommerce_subhome_categorias: '[]',
  ecommerce_imagen_productos_gondola: '',
  ecommerce_subhome_imagen_catalogo: '',
  ecommerce_subhome_imagen_promociones_brio: '',
  ecommerce_subhome_config: '[]',
  ecommerce_subhome_on_off: false,
  ecommerce_landing_video_url: '',
  ecommerce_modal_cupon_on_off: false,
  ecommerce_modal_cupon_aplica_carro: false,
  ecommerce_ctapromo_on_off: false,
  ecommerce_ctacupon_on_off: false,
  orvel_pay_onboarding_config: false,
  orvel_pay_national_payments: false,
  orvel_pay_awareness_config: false,
  orvel_pay_widget_valida_mdp: false,
  orvel_pay_cobro_qr_dinamico: false,
  config_pantalla_preferencias_card_categorias: '[]',
  config_pantalla_preferencias_chip_opciones: '[]',
  orvel_pay_pantalla_preferencias: '',
  orvel_pay_onboarding_cedula: false,
  orvel_pay_onboarding_new: false,
  orvel_pay_onboarding_ftu_abono: false,
  orvel_pay_launcher_mis_datos: false,
  orvel_pay_remesas: false,
  orvel_pay_pdc: false,
  orvel_pay_benefits_button: 'Beneficios',
  orvel_pay_cards_banners: '[]',
  parking_onboarding_medioPago: false,
  pdc_busqueda_rut: false,
  pdc_activacion_orvelpay: true,
  pdc_transbank: true,
  pdc_activacion_tagtotalnuevo: true,
  pdc_activacion_tagtotal: true,
  pdc_copydcto: '',
  pdc_activacion_tarifa: false,
  propinaAtendedor: '[0,1000,2000,3000]',
  botonAgregarProductos: false,
  widget_saldo_orvel_pay: false,
  limite_max_propina: 3000,
  cta_cuponPromocional: '¡Lo quiero!',
  testeo_tipo_evaluacion: 'as_is_case',
  nombre_seccion_huellaCarbono: 'Huella de carbono',
  experimentoHuella: false,
  iconoExperimentoHuella: '',
  tituloExperimentoHuella: '¡Reduce tu impacto ambiental!',
  bajadaExperimentoHuella: 'Compensa tu huella de carbono y contribuye a un futuro más verde',
  enrolamientos: '[]',
}

const launcherButton = record({
  id_btn: text,
  badget: orUnreadable(flag, false),
  name: or(text, ''),
  fidelidad: or(text, ''),
})
const launcherButtonGroup = record({btn_two: or(list(launcherButton), []), btn_full: or(list(launcherButton), [])})
const onboardingText = record({title: text, text: text})
const storeCodes = record({cod_eds: or(text, null), cod_tienda: or(text, null)})
const cardBanner = record({
  place: or(text, 'above'),
  text: or(text, 'Texto banner por defecto.'),
  image: or(text, 'default_hand_banner_logo.svg'),
  cardType: or(text, 'D'),
  visible: or(flag, false),
  url: or(text, ''),
})
const cardCategory = record({imagen: or(text, ''), titulo: or(text, ''), descripcion: or(text, ''), id: or(text, '')})
const chipOptionGroup = record({
  titulo: or(text, ''),
  items: or(list(record({texto: or(text, ''), imagen: or(text, ''), id: or(text, '')})), []),
})

export type LauncherButton = Read<typeof launcherButton>
export type CardBanner = Read<typeof cardBanner>

const {getBoolean, getInteger, getString} = remoteConfig
/** Returns the name of a button, which is never empty. */
const getLabel = (key: string) => getString(key).trim() || String(remoteDefaults[key])

const decode = (key: string): unknown => JSON.parse(getString(key))

/** Reads a list, or returns the fallback when that fails, so that the other settings are still read. */
function listOr<T>(key: string, item: Reader<T>, fallback: T[] = []): T[] {
  try {
    return list(item)(decode(key), key)
  } catch {
    return fallback
  }
}

const wholeNumber: Reader<number> = (value, at) => {
  if (!Number.isInteger(value)) throw new Error(`${at}: whole number expected`)
  return whole(value, at)
}

const categories = <T>(key: string, item: Reader<T>): T[] =>
  record({categorias: list(item)})(decode(key), key).categorias

const updates: (() => void)[] = []

/**
 * Creates a group of settings. Each has an initial value and a function that reads the current one. If that throws,
 * this setting and those after it in the group keep their values.
 */
function settings<Values extends object>(
  name: string,
  fields: {[Key in keyof Values]: [first: Values[Key], read: (former: Values[Key]) => Values[Key]]},
): Values {
  const keys = Object.keys(fields) as (keyof Values)[]
  const values = observable(Object.fromEntries(keys.map(key => [key, fields[key][0]])) as Values)
  updates.push(() => {
    try {
      for (const key of keys) values[key] = fields[key][1](values[key])
    } catch (error) {
      log.debug(`[${name}][updateRemoteConfig] error `, error)
    }
  })
  return values
}

export const appRemoteSettings = settings('AppUpdateManagerRemoteConfig', {
  bannerOrder: [[] as unknown[], former => listOr('bannerOrder', value => value, former)],
  storeList: [[], () => listOr('lista_tiendas', storeCodes)],
  evSubscriptionEntry: [false, () => getBoolean('ambrel_suscripcion')],
  promotionOrder: [[], () => listOr('app_orvel_orden_promociones', value => value)],
  launcherButtons: [[], () => listOr('app_orvel_launcherButtons', launcherButtonGroup)],
  modalLauncherButtons: [[], () => listOr('app_orvel_modalLauncherButtons', launcherButtonGroup)],
  couponsInHeader: [false, () => getBoolean('app_orvel_promocion_cupones')],
  evOnMap: [false, () => getBoolean('ambrel_map')],
  tipAmounts: [AppConfig.defaultTipAmounts, () => listOr('propinaAtendedor', wholeNumber, AppConfig.defaultTipAmounts)],
  addProductsButton: [false, () => getBoolean('botonAgregarProductos')],
  walletBalancePanel: [false, () => getBoolean('widget_saldo_orvel_pay')],
  evHistoryChip: [false, () => getBoolean('ambrel_chip_historial')],
  onboardingTexts: [[], () => listOr('app_orvel_onboarding', onboardingText)],
  landingVideo: [undefined, () => getString('ecommerce_landing_video_url')],
  accountRecovery: [0, () => getInteger('app_orvel_recuperacion_activa')],
  // Unreadable values arrive as 0. With that limit the user could not type any amount, so the default replaces it.
  tipLimit: [3000, () => getInteger('limite_max_propina') || Number(remoteDefaults.limite_max_propina)],
  evSubscriptionBanner: [false, () => getBoolean('ambrel_suscripcion_banner')],
  couponButtonText: ['¡Lo quiero!', () => getLabel('cta_cuponPromocional')],
  ratingCase: [
    'defaultCase' as RatingType,
    () => byCode(RatingCaseType, getString('testeo_tipo_evaluacion'), 'defaultCase'),
  ],
  promotionCallToAction: [false, () => getBoolean('ecommerce_ctapromo_on_off')],
  couponCallToAction: [false, () => getBoolean('ecommerce_ctacupon_on_off')],
  carbonLabel: ['Huella de carbono', () => getLabel('nombre_seccion_huellaCarbono')],
  carbonOffer: [false, () => getBoolean('experimentoHuella')],
  carbonOfferIcon: ['', () => getString('iconoExperimentoHuella')],
  carbonOfferTitle: ['¡Reduce tu impacto ambiental!', () => getLabel('tituloExperimentoHuella')],
  carbonOfferText: [
    'Compensa tu huella de carbono y contribuye a un futuro más verde',
    () => getString('bajadaExperimentoHuella'),
  ],
  enrolmentSwitch: [true, () => getBoolean('enrolamiento_BE')],
  chatBotButton: [false, () => getBoolean('boton_bot')],
})

export const orvelPayRemoteSettings = settings('OrvelPayUpdateManagerRemoteConfig', {
  nationalPayments: [false, () => getBoolean('orvel_pay_national_payments')],
  awareness: [false, () => getBoolean('orvel_pay_awareness_config')],
  paymentMethodPanel: [false, () => getBoolean('orvel_pay_widget_valida_mdp')],
  identityCardOnboarding: [false, () => getBoolean('orvel_pay_onboarding_cedula')],
  newOnboarding: [false, () => getBoolean('orvel_pay_onboarding_new')],
  firstTopUpStep: [false, () => getBoolean('orvel_pay_onboarding_ftu_abono')],
  personalDataLauncher: [false, () => getBoolean('orvel_pay_launcher_mis_datos')],
  remittancesLauncher: [false, () => getBoolean('orvel_pay_remesas')],
  billPaymentLauncher: [false, () => getBoolean('orvel_pay_pdc')],
  dynamicChargeQr: [false, () => getBoolean('orvel_pay_cobro_qr_dinamico')],
  benefitsButtonText: ['Beneficios', () => getLabel('orvel_pay_benefits_button')],
  cardBanners: [[], () => list(cardBanner)(decode('orvel_pay_cards_banners'))],
  preferenceCards: [[], () => categories('config_pantalla_preferencias_card_categorias', cardCategory)],
  preferenceChips: [[], () => categories('config_pantalla_preferencias_chip_opciones', chipOptionGroup)],
  preferencesScreen: ['orvel_pay_pantalla_preferencias', () => getString('orvel_pay_pantalla_preferencias')],
})

export const storeRemoteSettings = settings('StoreUpdateManagerRemoteConfig', {
  subHomeCategories: [[], () => listOr('ecommerce_subhome_categorias', value => value)],
  catalogueImage: [undefined, () => getString('ecommerce_subhome_imagen_catalogo')],
  promotionsImage: [undefined, () => getString('ecommerce_subhome_imagen_promociones_brio')],
  aisleProductsImage: [undefined, () => getString('ecommerce_imagen_productos_gondola')],
  subHomeSections: [[], () => listOr('ecommerce_subhome_config', value => value)],
  couponModal: [false, () => getBoolean('ecommerce_modal_cupon_on_off')],
  couponModalAppliesToCart: [false, () => getBoolean('ecommerce_modal_cupon_aplica_carro')],
  promotionCallToAction: [false, () => getBoolean('ecommerce_ctapromo_on_off')],
})

export const servicesPayRemoteSettings = settings('ServicesPayUpdateManagerRemoteConfig', {
  newMotorwayTagSearch: [true, () => getBoolean('pdc_activacion_tagtotalnuevo')],
  motorwayTagSearch: [true, () => getBoolean('pdc_activacion_tagtotal')],
  walletAsMethod: [true, () => getBoolean('pdc_activacion_orvelpay')],
  cardProcessorAsMethod: [true, () => getBoolean('pdc_transbank')],
  discountLineText: ['Dscto. promoción tarifa de servicio', () => getString('pdc_copydcto')],
  serviceFee: [false, () => getBoolean('pdc_activacion_tarifa')],
})

/** Applies the values that Firebase last returned. */
export function updateRemoteSettings() {
  for (const update of updates) runInAction(update)
}

/** Restores the settings of the last run for pages that open before the network has responded. */
export async function recallRemoteSettings(): Promise<void> {
  remoteConfig.setDefaults(remoteDefaults)
  await remoteConfig.restore()
  updateRemoteSettings()
}

let stopListening: (() => void) | undefined
let fetching: Promise<void> | undefined

/**
 * Rejects when the values can't be loaded: the settings then keep their initial values until a later request succeeds.
 */
export const setUpRemoteConfig = () => (fetching = fetchSettings())

/**
 * For features that count as disabled until the settings arrive: repeats a failed request. Returns `false` offline or
 * when the user has waited long enough.
 */
export function untilSettingsArrive(): Promise<boolean> {
  const arriving = (fetching ?? setUpRemoteConfig()).catch(setUpRemoteConfig)
  const hasArrived = arriving.then(
    () => true,
    () => false,
  )
  return Promise.race([hasArrived, pause(5000).then(() => false)])
}

async function fetchSettings(): Promise<void> {
  remoteConfig.setDefaults(remoteDefaults)
  stopListening?.()
  const stops = [
    remoteConfig.onUpdated(() => void keepUp({hasChanged: true, waitMs: firstWaitMs})),
    afterAbsence.add(() => void keepUp()),
  ]
  stopListening = () => stops.forEach(stop => stop())
  try {
    await remoteConfig.fetchAndActivate()
    updateRemoteSettings()
  } catch (error) {
    void keepUp({waitMs: firstWaitMs})
    throw error
  }
}

const firstWaitMs = 5000
const maxWaitMs = 5 * 60_000
let questions = 0
/** Firebase has announced a change that has not been loaded yet. */
let isBehind = false

/**
 * Loads changed values after a random pause, because all phones are notified in the same second. Repeats a failed
 * request unless a newer one has replaced it.
 */
async function keepUp({hasChanged = false, waitMs = 0} = {}): Promise<void> {
  const question = ++questions
  isBehind ||= hasChanged
  for (let wait = waitMs; ; wait = Math.min(2 * wait || firstWaitMs, maxWaitMs)) {
    await pause(spread(wait))
    if (question !== questions) return
    try {
      await remoteConfig.fetchAndActivate({force: isBehind})
      if (question === questions) isBehind = false
      return updateRemoteSettings()
    } catch (error) {
      log.debug('Error: ', error)
    }
  }
}
