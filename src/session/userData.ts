import {
  amount,
  date,
  dateInChile,
  flag,
  isoDate,
  list,
  nonEmptyText,
  optional,
  or,
  orUnreadable,
  real,
  record,
  strictList,
  text,
  textOrEmpty,
  whole,
  type Fields,
  type Read,
  type Reader,
  type RecordOf,
} from '@/values/records'
import {couponStateOf} from './coupons'
import {readPaymentMethod} from './paymentMethods/paymentMethods'
import {readOwnWallet} from './paymentMethods/walletStates'

/* The user's record, with the keys of the back end. */

/** Reads an object that may be missing: then all its fields are missing. */
function section<F extends Fields>(fields: F): Reader<RecordOf<F>> {
  const read = record(fields)
  return orUnreadable(read, read({}))
}

/** Stands for a list that could not be read: it has no entries, but the user may have some. */
export const unknownList: never[] = []

/** The back end leaves out a list without entries. An unreadable one does not lock the user out of the app. */
const entries = <T>(item: Reader<T>): Reader<T[]> => {
  const read = orUnreadable(list(item), unknownList)
  return (value, at) => (value == null ? [] : read(value, at))
}

/** Reads 56911111111 or "+56911111111". The back end writes 0 for an unknown number. */
const phoneNumber: Reader<number | undefined> = value =>
  optional(whole)(typeof value === 'string' ? value.replace(/^\+/, '') : value) || undefined

/** Returns `''` for a missing text, which the profile form then asks for. */
const personalText = orUnreadable(text, '')

const userProfile = record({
  nombre: personalText,
  apellido: personalText,
  telefono: phoneNumber,
  mail: personalText,
  rut: text,
  fechaNacimiento: personalText,
  genero: orUnreadable(whole, 0),
  compensaHuellaCarbono: optional(whole),
  estadoBilletera: readOwnWallet,
  mailValidado: orUnreadable(whole, 0),
})

const legalDocumentVersion = section({version: orUnreadable(whole, 0), url: orUnreadable(text, '')})

const onboardingTexts = section({
  subtitulo1: textOrEmpty,
  subtitulo2: textOrEmpty,
  subtitulo3: textOrEmpty,
  subtitulo4: textOrEmpty,
  titulo1: textOrEmpty,
  titulo2: textOrEmpty,
  titulo3: textOrEmpty,
  titulo4: textOrEmpty,
})

const walletConfiguration = section({
  terminosCondiciones: legalDocumentVersion,
  politicaPrivacidad: legalDocumentVersion,
  textosOnboarding: onboardingTexts,
})

const carbonProject = record({
  codigoImagen: textOrEmpty,
  codigoImagenGrande: textOrEmpty,
  descripcionLarga: textOrEmpty,
  titulo: text,
  url: optional(text),
})

const carbonConversion = record({
  idProducto: text,
  cliente: real,
  orvel: real,
  kgxLtr: real,
  acreditacionAutomatica: optional(whole),
})

const userConfiguration = section({
  versionMinima: optional(text),
  urlAppStore: optional(text),
  urlPlayStore: optional(text),
  proyectoHuellaCarbono: entries(carbonProject),
  conversionHuellaCarbono: entries(carbonConversion),
  configuracionBilletera: walletConfiguration,
})

const loyaltyMembership = record({
  /** `undefined` while the programme is unknown, 0 for a user without one: the back end then leaves it out. */
  CodigoTipoFidelidad: or(whole, 0) as Reader<number | undefined>,
  NivelFidelidad: or(whole, 0),
  ValorFidelidad: or(text, ''),
  DescripcionTipoFidelidad: or(text, ''),
})
const unknownMembership = {...loyaltyMembership({}), CodigoTipoFidelidad: undefined}

const coupon = record({
  cuponId: text,
  FechaExpiracion: isoDate,
  SaldoCupon: optional(whole),
  CodigoImagen: textOrEmpty,
  CodigoImagenGrande: textOrEmpty,
  CodigoTipoCupon: optional(text),
  DescripcionCupon: textOrEmpty,
  DescripcionCuponLarga: textOrEmpty,
  FechaCreacion: optional(isoDate),
  Estado: text,
  CodigoQrCupon: text,
  codigoCliente_validacion: entries(text),
  codigoEmpresa_validacion: entries(text),
  tipoOrigen_validacion: entries(text),
  TituloCupon: text,
  SaldoInicial: optional(whole),
})

const callToAction = record({accion: text, textoBoton: text, mostrar: or(flag, false), url: text})

const promotion = record({
  IdPromocion: whole,
  codigoPromocion: text,
  CodigoImagen: textOrEmpty,
  CodigoImagenGrande: textOrEmpty,
  CodigoTipoPromocion: optional(text),
  FechaCreacion: optional(isoDate),
  FechaExpiracion: optional(isoDate),
  DescripcionPromocion: textOrEmpty,
  DescripcionPromocionLarga: textOrEmpty,
  TituloPromocion: text,
  codigoEmpresa_validacion: entries(text),
  codigoCliente_validacion: entries(text),
  BotonCallToAction: orUnreadable(callToAction, null),
  MostrarEnHome: optional(text),
})

export const readPromotions = record({promociones: list(promotion)})
export const readCampaigns = record({cupones: optional(list(coupon)), promociones: optional(list(promotion))})

const surveyCompany = record({
  id: whole,
  nombre: text,
  opciones: entries(text),
  codigoEmpresa: text,
  tipoOrigen: or(text, null),
})
const surveyQuestion = record({
  nota: real,
  descripcion: textOrEmpty,
  opciones: entries(record({id: whole, empresas: entries(surveyCompany)})),
})

const loyaltyCard = record({
  nombre: textOrEmpty,
  nombre1: textOrEmpty,
  cant1: amount,
  nombre2: textOrEmpty,
  cant2: real,
  rubro: text,
})

const mission = record({
  codigoMision: text,
  tituloMision: textOrEmpty,
  descripcionPromocion: textOrEmpty,
  descripcionPromocionLarga: textOrEmpty,
  codigoImagen: textOrEmpty,
  codigoImagenGrande: textOrEmpty,
  recompensaMision: textOrEmpty,
  // `strictList`: all goals together tell how much is left to do.
  metas: strictList(record({tipo: text, cantidadMeta: whole, cantidadAcumulada: whole})),
  estadoMision: text,
  fechaInicio: date,
  fechaFin: dateInChile,
  periodoComprasHoras: or(whole, 0),
})

const bannerButton = record({mostrar: optional(text), textoBoton: nonEmptyText, accion: text, url: text})
const bannerHalfModal = record({
  titulo: textOrEmpty,
  descripcion: textOrEmpty,
  descripcionLarga: textOrEmpty,
  codigoImagenGrande: textOrEmpty,
  botonCallToActionPrimario: orUnreadable(bannerButton, null),
  botonCallToActionSecundario: orUnreadable(bannerButton, null),
})
const banner = record({
  id: text,
  prioridad: optional(whole),
  estado: text,
  ubicacion: text,
  codigoImagen: textOrEmpty,
  tipo: text,
  halfmodal: or(bannerHalfModal, null),
  url: or(text, ''),
})

const legalTerm = record({
  descripcion: textOrEmpty,
  tipo: text,
  version: whole,
  status: whole,
  link: text,
  comentarioLegal: or(text, null),
})

const userRecord = record({
  usuario: userProfile,
  configuracion: userConfiguration,
  fidelidadAsociada: orUnreadable(loyaltyMembership, unknownMembership),
  formasDePago: entries(readPaymentMethod),
  cupones: entries(coupon),
  promociones: entries(promotion),
  // All or none, because the index of an entry is its rating.
  evaluaciones: orUnreadable(strictList(surveyQuestion), []),
  tarjetas: entries(loyaltyCard),
  pagoAtendedor: optional(flag),
  saldoPuntosOrvel: optional(whole),
  misiones: entries(mission),
  huellaCarbonoAnoActual: orUnreadable(real, 0),
  informacionBannerVigente: entries(banner),
  TyCConComentarioLegal: entries(legalTerm),
  cuponesVigentes: optional(whole),
  versionSesionOrvelPay: orUnreadable(whole, null),
  /** The month of `tarjetas`, 0 for January. Only the stored record contains it. */
  mesTarjetas: (value, at): number => or(whole, new Date().getMonth())(value, at),
})

export const readUserData = (data: unknown) => {
  const user = userRecord(data)
  return {...user, cuponesVigentes: user.cuponesVigentes ?? availableCoupons(user.cupones)}
}

export const availableCoupons = (coupons: Coupon[]) => coupons.filter(one => couponStateOf(one) === 'available').length

export type UserData = ReturnType<typeof readUserData>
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

/** The user's data before the first response. */
export const emptyUserData = (): UserData => ({
  ...readUserData({usuario: {rut: '', estadoBilletera: 0}}),
  formasDePago: unknownList,
  cupones: unknownList,
  promociones: unknownList,
  misiones: unknownList,
})
