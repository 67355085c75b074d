import {address} from '@/platform/address'
import {setting} from '@/platform/settings'
import type {Environment} from '@/values/enumerations'

/** Paths of the core's requests, relative to the base address that the caller names. */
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

/** Base addresses, to which callers append a path. */
function productionEndpoints() {
  const security = address('SECURITY_URL')
  const templates = address('LOYALTY_TEMPLATES_URL')
  return {
    securityBase: `${security}/PER1/`,
    securityTepBase: `${security}/TEP1/`,
    sitesBase: `${address('SITES_URL')}/PL2/PR/`,
    peopleBase: `${address('PEOPLE_URL')}/TE1/PR/`,
    liveSocketUrl: `${address('LIVE_URL').replace(/^http/, 'ws')}/te1/PR?token=${setting('LIVE_SOCKET_TOKEN')}`,
    loyaltyBase: `${address('LOYALTY_URL')}/PER1/PR/`,
    ratingBase: `${address('RATING_URL')}/`,
    orchestrationBase: `${address('ORCHESTRATION_URL')}/orquestacion/`,
    cashbackTemplatesUrl: `${templates}/qemix/`,
    loginBase: `${address('LOGIN_URL')}/`,
    securityRootUrl: `${security}/`,
    rouletteResourcesUrl: `${security}/recursos/Ruleta/`,
    loyaltyTemplatesUrl: `${templates}/`,
    evBase: `${address('EV_URL')}/`,
    storeResourcesUrl: `${address('STORE_RESOURCES_URL')}/`,
    /** Service for payments by QR code. */
    paymentAppBase: `${address('PAYMENT_APP_URL')}/`,
    helpBase: `${address('HELP_URL')}/api/v2/help_center/es/`,
    websiteUrl: address('WEBSITE_URL'),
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
    return address('LOYALTY_TERMS_PAGE')
  },
  get carbonTermsUrl() {
    return address('CARBON_TERMS_PAGE')
  },
  get appTermsUrl() {
    return address('APP_TERMS_PAGE')
  },
  /** E-mail address of the team that checks the origin of the wallet's money. */
  complianceMail: setting('COMPLIANCE_MAIL'),
  /** Address of the regulator, which lists the issuers of cards. */
  regulatorAddress: 'www.cmfchile.cl',
  supportWhatsappNumber: setting('SUPPORT_WHATSAPP'),
  supportPhone: {shown: setting('SUPPORT_PHONE'), dialled: setting('SUPPORT_PHONE_DIALLED')},
}
