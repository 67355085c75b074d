import {makeAutoObservable, runInAction} from 'mobx'
import {AppConfig} from '../network/endpoints'
import {log} from '../platform/log'
import {remoteConfig, type RemoteValue} from '../platform/remoteConfig'
import {byCode, RatingCaseType, type RatingType} from '../values/enumerations'
import {flag, list, listOrEmpty, or, record, text, whole, type Read, type Reader} from '../values/records'

/* What the back-end team switches on and off. Screens read the holders below, never the platform. */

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

const launcherButton = record({id_btn: text, badget: flag, name: or(text, ''), fidelidad: or(text, '')})
const launcherButtonGroup = record({btn_two: listOrEmpty(launcherButton), btn_full: listOrEmpty(launcherButton)})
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
  items: listOrEmpty(record({texto: or(text, ''), imagen: or(text, ''), id: or(text, '')})),
})

export type LauncherButton = Read<typeof launcherButton>
export type LauncherButtonGroup = Read<typeof launcherButtonGroup>
export type OnboardingText = Read<typeof onboardingText>
export type StoreCodes = Read<typeof storeCodes>
export type CardBanner = Read<typeof cardBanner>
export type CardCategory = Read<typeof cardCategory>
export type ChipOptionGroup = Read<typeof chipOptionGroup>

const {getBoolean, getInteger, getString} = remoteConfig
const decode = (key: string): unknown => JSON.parse(getString(key))

/** A list that cannot be read as promised counts as the fallback, and stops nothing else. */
function listOr<T>(key: string, item: Reader<T>, fallback: T[] = []): T[] {
  try {
    return list(item)(decode(key), key)
  } catch {
    return fallback
  }
}

class AppRemoteSettings {
  bannerOrder: unknown[] = []
  storeList: StoreCodes[] = []
  evSubscriptionEntry = false
  promotionOrder: unknown[] = []
  launcherButtons: LauncherButtonGroup[] = []
  modalLauncherButtons: LauncherButtonGroup[] = []
  couponsInHeader = false
  evOnMap = false
  tipAmounts = AppConfig.defaultTipAmounts
  addProductsButton = false
  walletBalancePanel = false
  evHistoryChip = false
  onboardingTexts: OnboardingText[] = []
  landingVideo: string | undefined
  accountRecovery = 0
  tipLimit = 3000
  evSubscriptionBanner = false
  couponButtonText = '¡Lo quiero!'
  ratingCase: RatingType = 'defaultCase'
  promotionCallToAction = false
  couponCallToAction = false
  carbonLabel = 'Huella de carbono'
  carbonOffer = false
  carbonOfferIcon = ''
  carbonOfferTitle = '¡Reduce tu impacto ambiental!'
  carbonOfferText = 'Compensa tu huella de carbono y contribuye a un futuro más verde'
  enrolmentSwitch = true
  chatBotButton = false

  constructor() {
    makeAutoObservable(this)
  }

  update() {
    this.bannerOrder = listOr('bannerOrder', value => value, this.bannerOrder)
    this.storeList = listOr('lista_tiendas', storeCodes)
    this.evSubscriptionEntry = getBoolean('ambrel_suscripcion')
    this.promotionOrder = listOr('app_orvel_orden_promociones', value => value)
    this.launcherButtons = listOr('app_orvel_launcherButtons', launcherButtonGroup)
    this.modalLauncherButtons = listOr('app_orvel_modalLauncherButtons', launcherButtonGroup)
    this.couponsInHeader = getBoolean('app_orvel_promocion_cupones')
    this.evOnMap = getBoolean('ambrel_map')
    this.tipAmounts = listOr('propinaAtendedor', wholeNumber, AppConfig.defaultTipAmounts)
    this.addProductsButton = getBoolean('botonAgregarProductos')
    this.walletBalancePanel = getBoolean('widget_saldo_orvel_pay')
    this.evHistoryChip = getBoolean('ambrel_chip_historial')
    this.onboardingTexts = listOr('app_orvel_onboarding', onboardingText)
    this.landingVideo = getString('ecommerce_landing_video_url')
    this.accountRecovery = getInteger('app_orvel_recuperacion_activa')
    this.tipLimit = getInteger('limite_max_propina')
    this.evSubscriptionBanner = getBoolean('ambrel_suscripcion_banner')
    this.couponButtonText = getString('cta_cuponPromocional')
    this.ratingCase = byCode(RatingCaseType, getString('testeo_tipo_evaluacion'), 'defaultCase')
    this.promotionCallToAction = getBoolean('ecommerce_ctapromo_on_off')
    this.couponCallToAction = getBoolean('ecommerce_ctacupon_on_off')
    this.carbonLabel = getString('nombre_seccion_huellaCarbono')
    this.carbonOffer = getBoolean('experimentoHuella')
    this.carbonOfferIcon = getString('iconoExperimentoHuella')
    this.carbonOfferTitle = getString('tituloExperimentoHuella')
    this.carbonOfferText = getString('bajadaExperimentoHuella')
    this.enrolmentSwitch = getBoolean('enrolamiento_BE')
    this.chatBotButton = getBoolean('boton_bot')
  }
}

const wholeNumber: Reader<number> = (value, at) => {
  if (!Number.isInteger(value)) throw new Error(`${at}: whole number expected`)
  return whole(value, at)
}

class OrvelPayRemoteSettings {
  nationalPayments = false
  awareness = false
  paymentMethodPanel = false
  identityCardOnboarding = false
  newOnboarding = false
  firstTopUpStep = false
  personalDataLauncher = false
  remittancesLauncher = false
  billPaymentLauncher = false
  dynamicChargeQr = false
  benefitsButtonText = 'Beneficios'
  cardBanners: CardBanner[] = []
  preferenceCards: CardCategory[] = []
  preferenceChips: ChipOptionGroup[] = []
  preferencesScreen = 'orvel_pay_pantalla_preferencias'

  constructor() {
    makeAutoObservable(this)
  }

  update() {
    this.nationalPayments = getBoolean('orvel_pay_national_payments')
    this.awareness = getBoolean('orvel_pay_awareness_config')
    this.paymentMethodPanel = getBoolean('orvel_pay_widget_valida_mdp')
    this.identityCardOnboarding = getBoolean('orvel_pay_onboarding_cedula')
    this.newOnboarding = getBoolean('orvel_pay_onboarding_new')
    this.firstTopUpStep = getBoolean('orvel_pay_onboarding_ftu_abono')
    this.personalDataLauncher = getBoolean('orvel_pay_launcher_mis_datos')
    this.remittancesLauncher = getBoolean('orvel_pay_remesas')
    this.billPaymentLauncher = getBoolean('orvel_pay_pdc')
    this.dynamicChargeQr = getBoolean('orvel_pay_cobro_qr_dinamico')
    this.benefitsButtonText = getString('orvel_pay_benefits_button')
    this.cardBanners = list(cardBanner)(decode('orvel_pay_cards_banners'))
    this.preferenceCards = categories('config_pantalla_preferencias_card_categorias', cardCategory)
    this.preferenceChips = categories('config_pantalla_preferencias_chip_opciones', chipOptionGroup)
    this.preferencesScreen = getString('orvel_pay_pantalla_preferencias')
  }
}

const categories = <T>(key: string, item: Reader<T>): T[] =>
  record({categorias: list(item)})(decode(key), key).categorias

class StoreRemoteSettings {
  subHomeCategories: unknown[] = []
  catalogueImage: string | undefined
  promotionsImage: string | undefined
  aisleProductsImage: string | undefined
  subHomeSections: unknown[] = []
  couponModal = false
  couponModalAppliesToCart = false
  promotionCallToAction = false

  constructor() {
    makeAutoObservable(this)
  }

  update() {
    this.subHomeCategories = listOr('ecommerce_subhome_categorias', value => value)
    this.catalogueImage = getString('ecommerce_subhome_imagen_catalogo')
    this.promotionsImage = getString('ecommerce_subhome_imagen_promociones_brio')
    this.aisleProductsImage = getString('ecommerce_imagen_productos_gondola')
    this.subHomeSections = listOr('ecommerce_subhome_config', value => value)
    this.couponModal = getBoolean('ecommerce_modal_cupon_on_off')
    this.couponModalAppliesToCart = getBoolean('ecommerce_modal_cupon_aplica_carro')
    this.promotionCallToAction = getBoolean('ecommerce_ctapromo_on_off')
  }
}

class ServicesPayRemoteSettings {
  newMotorwayTagSearch = true
  motorwayTagSearch = true
  walletAsMethod = true
  cardProcessorAsMethod = true
  discountLineText = 'Dscto. promoción tarifa de servicio'
  serviceFee = false

  constructor() {
    makeAutoObservable(this)
  }

  update() {
    this.newMotorwayTagSearch = getBoolean('pdc_activacion_tagtotalnuevo')
    this.motorwayTagSearch = getBoolean('pdc_activacion_tagtotal')
    this.walletAsMethod = getBoolean('pdc_activacion_orvelpay')
    this.cardProcessorAsMethod = getBoolean('pdc_transbank')
    this.discountLineText = getString('pdc_copydcto')
    this.serviceFee = getBoolean('pdc_activacion_tarifa')
  }
}

export const appRemoteSettings = new AppRemoteSettings()
export const orvelPayRemoteSettings = new OrvelPayRemoteSettings()
export const storeRemoteSettings = new StoreRemoteSettings()
export const servicesPayRemoteSettings = new ServicesPayRemoteSettings()

const consumers = {
  AppUpdateManagerRemoteConfig: appRemoteSettings,
  OrvelPayUpdateManagerRemoteConfig: orvelPayRemoteSettings,
  StoreUpdateManagerRemoteConfig: storeRemoteSettings,
  ServicesPayUpdateManagerRemoteConfig: servicesPayRemoteSettings,
}

/** Each holder takes what it can read; a failure leaves its later fields as they were. */
export function updateRemoteSettings() {
  for (const [name, holder] of Object.entries(consumers)) {
    try {
      runInAction(() => holder.update())
    } catch (error) {
      log.debug(`[${name}][updateRemoteConfig] error `, error)
    }
  }
}

/** The settings of the last run, for what is shown before the network has answered. */
export async function recallRemoteSettings(): Promise<void> {
  remoteConfig.setDefaults(remoteDefaults)
  await remoteConfig.restore()
  updateRemoteSettings()
}

let stopListening: (() => void) | undefined

/** Fails when the values cannot be fetched: the holders then keep what they began with. */
export async function setUpRemoteConfig(): Promise<void> {
  remoteConfig.setDefaults(remoteDefaults)
  await remoteConfig.fetchAndActivate()
  updateRemoteSettings()
  stopListening?.()
  stopListening = remoteConfig.onUpdated(() => {
    remoteConfig.fetchAndActivate({force: true}).then(updateRemoteSettings, error => log.debug('Error: ', error))
  })
}
