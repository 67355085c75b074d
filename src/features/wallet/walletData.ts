import {walletStateOf} from '@/session/payments/walletStates'
import type {AccountTypeEnum} from '@/values/enumerations'
import {
  amount,
  date,
  flag,
  list,
  or,
  real,
  record,
  text,
  whole,
  wholeList,
  type Read,
  type Reader,
} from '@/values/records'
import {readCardState} from './cards/cardStates'

/* What the wallet tells of its owner, in one answer for all its screens, with the keys of the back end. */

const optionalText = or(text, '')

export const readMovement = record({
  cuentaIdDebito: optionalText,
  cuentaIdCredito: optionalText,
  /** Empty while it is still open. */
  cierreEstado: text,
  cierreEstadoDescripcion: optionalText,
  transaccionFechaEpoch: whole,
  transaccionMonto: amount,
  moneda: text,
  transaccionCodigoAutorizacion: text,
  transaccionTipo: text,
  transaccionSubTipo: text,
  transaccionOrigen: text,
  /** "CREDITO" or "DEBITO". */
  signoMovimiento: optionalText,
  transaccionFechaDatetime: date,
  transaccionFechaDatetimeConfirmada: or(date, undefined),
  glosa: record({
    titulo: text,
    subTitulo: text,
    tipoMovimiento: text,
    desdeTitulo: optionalText,
    desdeSubTitulo: optionalText,
    desdeDetalle: optionalText,
    haciaTitulo: optionalText,
    haciaSubTitulo: optionalText,
    haciaDetalle: optionalText,
    tituloCredito: optionalText,
    tituloDebito: optionalText,
    comentario: optionalText,
  }),
  localOExterior: optionalText,
  transaccionTipoCambio: optionalText,
  transaccionMontoOriginal: optionalText,
})

const walletCard = record({
  cuentaId: optionalText,
  tarjetaId: optionalText,
  tarjetaDescripcion: optionalText,
  tarjetaEstado: optionalText,
  tarjetaEstadoOrvel: readCardState,
  /** "D" digital, "F" physical. */
  tarjetaTipo: optionalText,
  ultimos4Digitos: or(text, ''),
  pinActivo: or(whole, 0),
})

const prepaidCardText = record({title: optionalText, subtitle: optionalText, buttonText: optionalText})

const homeCardsContent = record({
  cardHomeOrvelPay: record({
    title: optionalText,
    subtitle: optionalText,
    lockEnvelopeText: optionalText,
    greenTagText: optionalText,
  }),
  cardHomeTarjetaDigital: prepaidCardText,
  cardHomeTarjetaFisica: prepaidCardText,
})

const banner = record({
  link: record({isDeeplink: or(flag, false), value: optionalText}),
  bannerImage: optionalText,
})

const banners = record({
  bannersPropuestaValor: list(banner),
  bannersDescuentos: list(banner),
  urlDescuento: optionalText,
})

const personTypes: Record<string, AccountTypeEnum | undefined> = {COMERCIO: 'comercio', NATURAL: 'natural'}
const personType: Reader<AccountTypeEnum> = (value, at) => personTypes[text(value, at)] ?? 'empty'

const walletAccount = record({
  cuentaId: text,
  cuentaDescripcion: text,
  cuentaEstado: text,
  cuentaEstadoOrvel: (value, at) => walletStateOf(text(value, at)),
  cuentaTipo: text,
  tipoCuenta: personType,
  cuentaSaldo: amount,
  saldoMaximo: or(amount, 1_000_000),
  cuentaSaldoDolares: real,
  tarjetas: list(walletCard),
  contenidoDinamicoCards: homeCardsContent,
  banners,
  urlDescuento: optionalText,
  urlConversor: optionalText,
})

const legalDocument = record({url: text, version: whole})
const noneWhenNull = or(whole, 0)
const amountLimit = record({minimo: noneWhenNull, maximo: noneWhenNull, firstMax: or(amount, 0)})

const walletConfiguration = record({
  transaccionTipo: list(record({transaccionTipo: text, transaccionSubTipo: text, descripcion: text})),
  filtrosHistorialTransacciones: list(
    record({
      idFiltro: whole,
      descripcionFiltro: text,
      detalle: list(record({transaccionTipo: text, transaccionSubTipo: text, cierreEstado: optionalText})),
    }),
  ),
  listaBancos: list(
    record({
      id: text,
      name: text,
      accountTypes: list(record({id: whole, name: text})),
      urlImagenBanco: optionalText,
    }),
  ),
  terminosCondiciones: legalDocument,
  terminosCondicionesTarjetaDigital: legalDocument,
  terminosCondicionesTarjetaFisica: legalDocument,
  politicaPrivacidad: legalDocument,
  limites: record({
    /** To an own bank account, and to somebody else's. */
    tefCuentaPropia: amountLimit,
    tefTercero: amountLimit,
    /** Between people who have a wallet. */
    transferenciasinternas: amountLimit,
    recargas: amountLimit,
    recargasCredito: or(amountLimit, {minimo: 3000, maximo: 30_000, firstMax: 0}),
    abonoEfectivo: amountLimit,
    retiroEfectivo: amountLimit,
  }),
  tipoCambio: or(real, 0),
})

const walletUser = record({
  /** Seconds since 1970. */
  fechaCreacion: whole,
  cuentaBancaria: or(record({cuenta: text, banco: text, tipo: text, nombre: text}), undefined),
  actualizacionDatosNormativo: record({
    direccion: text,
    /** "S/N" for a home without a number. */
    numeroDireccion: optionalText,
    profesion: text,
    numeroDpto: optionalText,
    /** The occupation was typed, not chosen. */
    profesionOtroFlag: or(flag, true),
    requiereActualizar: or(flag, false),
  }),
  /** The person has a business account too. */
  mostrarCpfj: or(flag, false),
  actualizacionTerminosCondiciones: record({modalBloqueante: flag, requiereActualizar: or(flag, false)}),
  /** How many declarations of the origin of funds are due. */
  contadorFormularios: whole,
})

export const readWalletHome = record({
  usuario: walletUser,
  cuentas: wholeList(walletAccount),
  configuracion: walletConfiguration,
  promocion: optionalText,
})

export type WalletMovement = Read<typeof readMovement>
export type WalletCard = Read<typeof walletCard>
export type WalletBanner = Read<typeof banner>
export type WalletAccount = Read<typeof walletAccount>
export type AmountLimit = Read<typeof amountLimit>
export type HistoryFilter = Read<typeof walletConfiguration>['filtrosHistorialTransacciones'][number]
export type RegulatoryData = Read<typeof walletUser>['actualizacionDatosNormativo']
export type WalletHomeInfo = Read<typeof readWalletHome>

/** What screens draw from as long as the wallet has told nothing. */
export const emptyWalletAccount: WalletAccount = {
  cuentaId: '',
  cuentaDescripcion: '',
  cuentaEstado: '',
  cuentaEstadoOrvel: 'INACTIVO',
  cuentaTipo: '',
  tipoCuenta: 'empty',
  cuentaSaldo: 0,
  saldoMaximo: 0,
  cuentaSaldoDolares: 0,
  tarjetas: [],
  contenidoDinamicoCards: homeCardsContent(undefined),
  banners: banners(undefined),
  urlDescuento: '',
  urlConversor: '',
}
