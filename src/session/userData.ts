import {
  date,
  flag,
  looseIsoDate as isoDate,
  looseList as list,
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
import {readPaymentMethod} from './payments/paymentMethods'
import {readOwnWallet} from './payments/walletStates'

/* The signed-in person's whole record, with the keys of the back end. */

/** Nobody is kept out of the app because of one that can't be read. */
const figure = orUnreadable(whole, 0)

const userProfile = record({
  nombre: words,
  apellido: words,
  telefono: figure,
  mail: words,
  rut: text,
  fechaNacimiento: words,
  genero: figure,
  compensaHuellaCarbono: figure,
  estadoBilletera: readOwnWallet,
  mailValidado: figure,
})

const legalDocumentVersion = record({version: figure, url: words})

const onboardingTexts = record({
  subtitulo1: words,
  subtitulo2: words,
  subtitulo3: words,
  subtitulo4: words,
  titulo1: words,
  titulo2: words,
  titulo3: words,
  titulo4: words,
})

const walletConfiguration = record({
  terminosCondiciones: legalDocumentVersion,
  politicaPrivacidad: legalDocumentVersion,
  textosOnboarding: onboardingTexts,
})

const carbonProject = record({
  codigoImagen: words,
  codigoImagenGrande: words,
  descripcionLarga: words,
  titulo: text,
  url: words,
})

const carbonConversion = record({
  idProducto: text,
  cliente: real,
  orvel: real,
  kgxLtr: real,
  acreditacionAutomatica: or(whole, 0),
})

const userConfiguration = record({
  versionMinima: words,
  urlAppStore: words,
  urlPlayStore: words,
  proyectoHuellaCarbono: list(carbonProject),
  conversionHuellaCarbono: list(carbonConversion),
  configuracionBilletera: walletConfiguration,
})

const loyaltyMembership = record({
  CodigoTipoFidelidad: figure,
  NivelFidelidad: figure,
  ValorFidelidad: words,
  DescripcionTipoFidelidad: words,
})

const coupon = record({
  cuponId: text,
  FechaExpiracion: isoDate,
  SaldoCupon: or(whole, 0),
  CodigoImagen: words,
  CodigoImagenGrande: words,
  CodigoTipoCupon: words,
  DescripcionCupon: words,
  DescripcionCuponLarga: words,
  FechaCreacion: isoDate,
  Estado: words,
  CodigoQrCupon: words,
  codigoCliente_validacion: list(text),
  codigoEmpresa_validacion: list(text),
  tipoOrigen_validacion: list(text),
  TituloCupon: text,
  SaldoInicial: or(whole, 0),
})

const callToAction = record({accion: words, textoBoton: words, mostrar: or(flag, false), url: words})

const promotion = record({
  IdPromocion: whole,
  codigoPromocion: words,
  CodigoImagen: words,
  CodigoImagenGrande: words,
  CodigoTipoPromocion: words,
  FechaCreacion: isoDate,
  FechaExpiracion: isoDate,
  DescripcionPromocion: words,
  DescripcionPromocionLarga: words,
  TituloPromocion: text,
  codigoEmpresa_validacion: list(text),
  codigoCliente_validacion: list(text),
  BotonCallToAction: orUnreadable(callToAction, null),
  MostrarEnHome: words,
})

export const readPromotions = record({promociones: list(promotion)})
export const readCampaigns = record({cupones: list(coupon), promociones: list(promotion)})

const surveyCompany = record({
  id: whole,
  nombre: words,
  opciones: list(text),
  codigoEmpresa: text,
  tipoOrigen: or(text, null),
})
const surveyQuestion = record({
  nota: real,
  descripcion: words,
  opciones: list(record({id: whole, empresas: list(surveyCompany)})),
})

const loyaltyCard = record({nombre: words, nombre1: words, cant1: real, nombre2: words, cant2: real, rubro: text})

const mission = record({
  codigoMision: text,
  tituloMision: words,
  descripcionPromocion: words,
  descripcionPromocionLarga: words,
  codigoImagen: words,
  codigoImagenGrande: words,
  recompensaMision: words,
  metas: list(record({tipo: text, cantidadMeta: whole, cantidadAcumulada: whole})),
  estadoMision: text,
  fechaInicio: date,
  fechaFin: date,
  periodoComprasHoras: or(whole, 0),
})

const bannerButton = record({mostrar: words, textoBoton: words, accion: words, url: words})
const bannerHalfModal = record({
  titulo: words,
  descripcion: words,
  descripcionLarga: words,
  codigoImagenGrande: words,
  botonCallToActionPrimario: bannerButton,
  botonCallToActionSecundario: or(bannerButton, null),
})
const banner = record({
  id: text,
  prioridad: or(whole, 0),
  estado: text,
  ubicacion: text,
  codigoImagen: words,
  tipo: text,
  halfmodal: or(bannerHalfModal, null),
  url: words,
})

const legalTerm = record({
  descripcion: words,
  tipo: text,
  version: whole,
  status: whole,
  link: words,
  comentarioLegal: or(text, null),
})

export const readUserData = record({
  usuario: userProfile,
  configuracion: userConfiguration,
  fidelidadAsociada: loyaltyMembership,
  formasDePago: list(readPaymentMethod),
  cupones: list(coupon),
  promociones: list(promotion),
  // All or none: an entry's place is its grade.
  evaluaciones: orUnreadable(wholeList(surveyQuestion), []),
  tarjetas: list(loyaltyCard),
  pagoAtendedor: orUnreadable(flag, false),
  saldoPuntosOrvel: whole,
  misiones: list(mission),
  huellaCarbonoAnoActual: orUnreadable(real, 0),
  informacionBannerVigente: list(banner),
  TyCConComentarioLegal: list(legalTerm),
  cuponesVigentes: figure,
  versionSesionOrvelPay: orUnreadable(whole, null),
  /** The month that "tarjetas" speaks of, 0 for January. Only the record that the phone has kept brings it along. */
  mesTarjetas: (value, at): number => or(whole, new Date().getMonth())(value, at),
})

export type UserData = Read<typeof readUserData>
export type LoyaltyMembership = Read<typeof loyaltyMembership>
export type Coupon = Read<typeof coupon>
export type Promotion = Read<typeof promotion>
export type SurveyQuestion = Read<typeof surveyQuestion>
export type LoyaltyCard = Read<typeof loyaltyCard>
export type Mission = Read<typeof mission>
export type Banner = Read<typeof banner>
export type BannerHalfModal = Read<typeof bannerHalfModal>
export type LegalTerm = Read<typeof legalTerm>
export type CarbonProject = Read<typeof carbonProject>

/** What is held before any answer has arrived. */
export const emptyUserData = (): UserData => readUserData({usuario: {rut: '', estadoBilletera: 0}, saldoPuntosOrvel: 0})
