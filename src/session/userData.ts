import {
  anything,
  date,
  flag,
  list,
  listOrEmpty,
  or,
  orUnreadable,
  readableList,
  readableListOrEmpty,
  real,
  record,
  text,
  whole,
  type Read,
} from '@/values/records'
import {readPaymentMethod} from './payments/paymentMethods'

/* The signed-in person's whole record, with the keys of the back end. */

const userProfile = record({
  nombre: text,
  apellido: text,
  telefono: or(whole, 0),
  mail: text,
  rut: text,
  fechaNacimiento: or(text, ''),
  genero: or(whole, 0),
  enviarPush: anything,
  enviarRecibos: anything,
  compensaHuellaCarbono: whole,
  estadoBilletera: whole,
  mostrarBilletera: or(whole, 0),
  mailValidado: or(whole, 0),
})

const legalDocumentVersion = record({version: or(whole, 0), url: or(text, '')})

const onboardingTexts = record({
  subtitulo1: or(text, ''),
  subtitulo2: or(text, ''),
  subtitulo3: or(text, ''),
  subtitulo4: or(text, ''),
  titulo1: or(text, ''),
  titulo2: or(text, ''),
  titulo3: or(text, ''),
  titulo4: or(text, ''),
})

const walletConfiguration = record({
  terminosCondiciones: legalDocumentVersion,
  politicaPrivacidad: legalDocumentVersion,
  textosOnboarding: onboardingTexts,
})

const carbonProject = record({
  codigoImagen: text,
  codigoImagenGrande: text,
  descripcionLarga: text,
  titulo: text,
  url: text,
})

const carbonConversion = record({
  idProducto: text,
  cliente: real,
  orvel: real,
  kgxLtr: real,
  acreditacionAutomatica: whole,
})

const userConfiguration = record({
  versionMinima: text,
  textoCabecera: text,
  imagenDefault: text,
  urlAppStore: text,
  urlPlayStore: text,
  proyectoHuellaCarbono: readableListOrEmpty(carbonProject),
  conversionHuellaCarbono: readableListOrEmpty(carbonConversion),
  configuracionBilletera: walletConfiguration,
})

const loyaltyMembership = record({
  CodigoTipoFidelidad: or(whole, 0),
  NivelFidelidad: or(whole, 0),
  ValorFidelidad: or(text, ''),
  DescripcionTipoFidelidad: or(text, ''),
})

const coupon = record({
  IdCupon: whole,
  cuponId: text,
  FechaExpiracion: text,
  SaldoCupon: whole,
  CodigoImagen: text,
  CodigoImagenGrande: text,
  CodigoTipoCupon: text,
  DescripcionCupon: text,
  DescripcionTipoCupon: text,
  DescripcionCuponLarga: text,
  ValorInicialCupon: or(whole, 0),
  FechaCreacion: text,
  Estado: text,
  CodigoQrCupon: text,
  tipoFidelidad_validacion: listOrEmpty(text),
  tipoAutorizador_validacion: listOrEmpty(text),
  codigoCliente_validacion: listOrEmpty(text),
  codigoEmpresa_validacion: listOrEmpty(text),
  tipoOrigen_validacion: listOrEmpty(text),
  TituloCupon: text,
  SaldoInicial: whole,
})

const callToAction = record({
  accion: text,
  textoBoton: text,
  mostrar: (value, at): boolean => text(value, at) === '1',
  url: text,
})

const promotion = record({
  IdPromocion: whole,
  codigoPromocion: text,
  CodigoImagen: text,
  CodigoImagenGrande: text,
  CodigoTipoPromocion: text,
  FechaCreacion: text,
  FechaExpiracion: text,
  DescripcionPromocion: text,
  DescripcionPromocionLarga: text,
  TituloPromocion: text,
  codigoEmpresa_validacion: listOrEmpty(text),
  codigoCliente_validacion: listOrEmpty(text),
  BotonCallToAction: or(callToAction, null),
  MostrarEnHome: or(text, ''),
})

export const readPromotions = record({promociones: readableList(promotion)})
export const readCampaigns = record({cupones: readableList(coupon), promociones: readableList(promotion)})

const surveyCompany = record({
  id: whole,
  nombre: text,
  opciones: list(text),
  codigoEmpresa: text,
  tipoOrigen: or(text, null),
})
const surveyQuestion = record({
  nota: real,
  descripcion: text,
  opciones: list(record({id: whole, empresas: list(surveyCompany)})),
})

const loyaltyCard = record({nombre: text, nombre1: text, cant1: real, nombre2: text, cant2: real, rubro: text})

const driverPartnerData = record({
  ActLtMeta: or(whole, null),
  FechaProximaActualizacion: orUnreadable(date, null),
  AntLtAcumulados: or(whole, null),
  CantidadViajes: or(whole, null),
  Puntuacion: or(real, null),
  IdCategoria: or(text, null),
  ActLtAcumulados: or(whole, null),
  DescMesSiguiente: or(whole, null),
  DescCategoria: or(text, null),
  DescMesActual: or(whole, null),
  AntLtMeta: or(whole, null),
  FechaUltimaActualizacion: orUnreadable(date, null),
  nivelSocioConductor: or(text, null),
})

const mission = record({
  codigoMision: text,
  codigoTipoMision: text,
  tituloMision: text,
  descripcionPromocion: text,
  descripcionPromocionLarga: text,
  codigoImagen: text,
  codigoImagenGrande: text,
  recompensaMision: text,
  metas: list(record({tipo: text, cantidadMeta: whole, cantidadAcumulada: whole})),
  estadoMision: text,
  fechaInicio: date,
  fechaFin: date,
  periodoComprasHoras: or(whole, 0),
})

const bannerButton = record({mostrar: text, textoBoton: text, accion: text, url: text})
const bannerHalfModal = record({
  titulo: text,
  descripcion: text,
  descripcionLarga: text,
  codigoImagenGrande: text,
  botonCallToActionPrimario: bannerButton,
  botonCallToActionSecundario: or(bannerButton, null),
})
const banner = record({
  id: text,
  prioridad: whole,
  estado: text,
  ubicacion: text,
  fechaInicio: text,
  fechaTermino: text,
  codigoImagen: text,
  tipo: text,
  halfmodal: or(bannerHalfModal, null),
  // Only a missing address is an empty one.
  url: (value, at) => (value === undefined ? '' : or(text, null)(value, at)),
})

const legalTerm = record({
  descripcion: text,
  tipo: text,
  version: whole,
  status: whole,
  link: text,
  comentarioLegal: or(text, null),
})

export const readUserData = record({
  usuario: userProfile,
  configuracion: userConfiguration,
  fidelidadAsociada: loyaltyMembership,
  formasDePago: readableListOrEmpty(readPaymentMethod),
  cupones: readableListOrEmpty(coupon),
  promociones: readableListOrEmpty(promotion),
  // All or none: an entry's place is its grade.
  evaluaciones: orUnreadable(list(surveyQuestion), []),
  tarjetas: readableListOrEmpty(loyaltyCard),
  datosUber: driverPartnerData,
  pagoAtendedor: flag,
  saldoPuntosOrvel: whole,
  misiones: readableListOrEmpty(mission),
  fechaMigracionPuntosOrvel: or(whole, 0),
  huellaCarbonoAnoActual: or(real, 0),
  huellaCarbonoGeneradaAnoActual: or(real, 0),
  informacionBannerVigente: readableListOrEmpty(banner),
  TyCConComentarioLegal: readableListOrEmpty(legalTerm),
  cuponesVigentes: or(whole, 0),
  versionSesionOrvelPay: or(whole, null),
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
export const emptyUserData = (): UserData =>
  readUserData({
    usuario: {
      nombre: '',
      apellido: '',
      mail: '',
      rut: '',
      enviarPush: null,
      enviarRecibos: null,
      compensaHuellaCarbono: 0,
      estadoBilletera: 0,
    },
    configuracion: {
      versionMinima: '',
      textoCabecera: '',
      imagenDefault: '',
      urlAppStore: '',
      urlPlayStore: '',
      configuracionBilletera: {textosOnboarding: {}, terminosCondiciones: {}, politicaPrivacidad: {}},
    },
    fidelidadAsociada: {},
    datosUber: {},
    pagoAtendedor: false,
    saldoPuntosOrvel: 0,
  })
