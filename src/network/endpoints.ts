import {backendOrigin} from '@/platform/address'
import {setting} from '@/platform/settings'
import type {Environment} from '@/values/enumerations'

/** Paths of the app core, relative to the base that each caller names. */
export const paths = {
  registerDevice: 'ingreso/equipo',
  signInPhone: 'ingreso/telefono',
  signInSms: 'ingreso/smstelefono',
  signInMail: 'ingreso/mail',
  signInRut: 'ingreso/rut',
  phoneToken: 'ingreso/tokentelefono',
  sessionToken: 'ingreso/token',
  user: 'ingreso/usuario',
  mailToken: 'ingreso/tokenmail',
  password: 'ingreso/contrasena',
  recoveryStart: 'recuperacion/iniciar',
  recoveryMail: 'recuperacion/mailvalida',
  recoveryIdentitySession: 'recuperacion/jumiosession',
  recoveryVerification: 'recuperacion/verificacion',
  signOut: 'ingreso/tokendelete',
  validateDevice: 'telefono/personas/validaequipo',
  sale: 'telefono/personas/venta',
  preauthorisation: 'movil/consultapreautorizacion',
  legacyReadQr: 'zumbra/venta/escaneaqr',
  legacyChoosePayment: 'zumbra/venta/defineformapagomall',
  legacyCancel: 'zumbra/venta/cancelatransaccion',
  legacyConfirm: 'zumbra/venta/confirmatelefono',
  createRating: 'evaluacion/crea',
  ev: 'telefono/personas/ambrelinput',
  fuelPayment: 'telefono/personas/apporvelpagoinput',
  stations: 'telefono/personas/mapaestaciones',
  transactionDetail: 'telefono/personas/transaccionesconsultadetalle',
  transactions: 'telefono/personas/transaccionesconsulta',
  carbonState: 'telefono/personas/estadohuellacarbono',
  loyaltyQuery: 'telefono/personas/fidelidadconsulta',
  loyaltyUpdate: 'telefono/personas/fidelidadmodifica',
  loyaltyPartners: 'datos/servicios',
  catalogue: 'telefono/personas/catalogoconsulta',
  redemption: 'telefono/personas/canje',
  paymentMethods: 'telefono/personas/formadepago',
  services: 'telefono/personas/pagoserviciosinput',
  referrals: 'telefono/personas/referidosinput',
  changeMail: 'telefono/personas/cambiarmail',
  validateMail: 'telefono/personas/validarmail',
  messaging: 'telefono/personas/mensajeriainput',
  deleteUser: 'telefono/personas/usuarioeliminar',
  confirmDeleteUser: 'telefono/personas/usuarioeliminarconfirma',
  parameters: 'telefono/personas/parametros',
  reviewDate: 'telefono/personas/fechareview',
  couponNumerals: 'numeralescupon',
  qrSignInSession: 'oidcpersonas/telefonopersonas/telefonosesionqr',
  linkedTokens: 'oidcpersonas/telefonopersonas/telefonotokens',
  revokeLinkedToken: 'oidcpersonas/telefonopersonas/telefonotokenrevoke',
  qrPaymentRead: 'telefono/personas/motorqrconsultaqr',
  qrPaymentStart: 'telefono/personas/motorqrinicio',
  qrPaymentPoll: 'telefono/personas/motorqrconsulta',
  configuration: 'configuracion',
} as const

/** Base addresses; callers append a path as it stands. */
function productionEndpoints(origin = backendOrigin()) {
  return {
    securityBase: `${origin}/security/PER1/`,
    securityTepBase: `${origin}/security/TEP1/`,
    sitesBase: `${origin}/sites/PL2/PR/`,
    peopleBase: `${origin}/people/TE1/PR/`,
    liveSocketUrl: `${origin.replace(/^http/, 'ws')}/live/te1/PR?token=${setting('LIVE_SOCKET_TOKEN')}`,
    loyaltyBase: `${origin}/loyalty/PER1/PR/`,
    ratingBase: `${origin}/loyalty/`,
    orchestrationBase: `${origin}/orchestration/orquestacion/`,
    cashbackTemplatesUrl: `${origin}/templates/qemix/`,
    loginBase: `${origin}/login/`,
    securityRootUrl: `${origin}/security/`,
    rouletteResourcesUrl: `${origin}/security/recursos/Ruleta/`,
    loyaltyTemplatesUrl: `${origin}/templates/`,
    storeResourcesUrl: `${origin}/store-resources/`,
    evBase: `${origin}/ev/`,
    helpBase: `${origin}/help/api/v2/help_center/es/`,
    websiteUrl: `${origin}/resources/sitio`,
    /** Typefaces of pages that come from outside. */
    webFontsUrl: `${origin}/platform/fonts/`,
    dynamicLinkDomain: setting('DYNAMIC_LINK_DOMAIN'),
    appLinkDomain: setting('APP_LINK_DOMAIN'),
  }
}

export type AppEndpoints = ReturnType<typeof productionEndpoints>

let endpoints: AppEndpoints | undefined

export const AppConfig = {
  environment: 'prod' as Environment,
  get endpoints(): AppEndpoints {
    return (endpoints ??= productionEndpoints())
  },
  paymentPollPeriodMs: 500,
  publicKeyAsset: 'lib/core/certificates/public_key_dravi.pem',
  defaultTipAmounts: [0, 1000, 2000, 3000],
  get loyaltyTermsUrl() {
    return `${backendOrigin()}/resources/terminos/brio.html`
  },
  get carbonTermsUrl() {
    return `${backendOrigin()}/resources/terminos/huella-carbono.html`
  },
  get appTermsUrl() {
    return `${backendOrigin()}/resources/terminos/app.html`
  },
  /** Answers questions about where the wallet's money comes from. */
  complianceMail: 'cumplimiento@orvelpay.cl',
  /** Where the registers of those who may issue cards stand. */
  regulatorAddress: 'www.cmfchile.cl',
  supportWhatsappNumber: '56900000600',
  supportPhone: {shown: '600 000 0600', dialled: '+566000000600'},
}
