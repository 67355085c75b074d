import {walletStateOf} from '@/session/payments/walletStates'
import type {AccountTypeEnum} from '@/values/enumerations'
import {
  amount,
  date,
  flag,
  looseList as list,
  notEmpty,
  or,
  real,
  looseRecord as record,
  text,
  whole,
  wholeList,
  words,
  type Read,
  type Reader,
} from '@/values/records'
import {readCardState} from './cards/cardStates'

/* What the wallet tells of its owner, in one answer for all its screens, with the keys of the back end. */

export const readMovement = record({
  /** Empty while it is still open. */
  cierreEstado: words,
  cierreEstadoDescripcion: words,
  transaccionFechaEpoch: whole,
  transaccionMonto: amount,
  moneda: words,
  transaccionCodigoAutorizacion: words,
  transaccionTipo: words,
  transaccionSubTipo: words,
  transaccionOrigen: words,
  /** "CREDITO" or "DEBITO". */
  signoMovimiento: words,
  transaccionFechaDatetime: date,
  transaccionFechaDatetimeConfirmada: or(date, undefined),
  glosa: record({
    titulo: words,
    subTitulo: words,
    tipoMovimiento: words,
    desdeTitulo: words,
    desdeSubTitulo: words,
    desdeDetalle: words,
    haciaTitulo: words,
    haciaSubTitulo: words,
    haciaDetalle: words,
    tituloCredito: words,
    tituloDebito: words,
    comentario: words,
  }),
  localOExterior: words,
  transaccionTipoCambio: words,
  transaccionMontoOriginal: words,
})

const walletCard = record({
  cuentaId: words,
  tarjetaId: or(text, ''),
  tarjetaEstado: words,
  tarjetaEstadoOrvel: readCardState,
  /** "D" digital, "F" physical. */
  tarjetaTipo: words,
  ultimos4Digitos: words,
  pinActivo: or(whole, 0),
})

const prepaidCardText = record({title: words, subtitle: words, buttonText: words})

const homeCardsContent = record({
  cardHomeOrvelPay: record({
    title: words,
    subtitle: words,
    lockEnvelopeText: words,
    greenTagText: words,
  }),
  cardHomeTarjetaDigital: prepaidCardText,
  cardHomeTarjetaFisica: prepaidCardText,
})

const banner = record({
  link: record({isDeeplink: or(flag, false), value: words}),
  bannerImage: text,
})

const banners = record({
  bannersDescuentos: list(banner),
  urlDescuento: words,
})

const personTypes: Record<string, AccountTypeEnum | undefined> = {COMERCIO: 'comercio', NATURAL: 'natural'}
const personType: Reader<AccountTypeEnum> = (value, at) => personTypes[words(value, at)] ?? 'empty'

const walletAccount = record({
  cuentaId: text,
  cuentaDescripcion: words,
  cuentaEstado: words,
  cuentaEstadoOrvel: (value, at) => walletStateOf(text(value, at)),
  cuentaTipo: words,
  tipoCuenta: personType,
  cuentaSaldo: amount,
  saldoMaximo: or(amount, 1_000_000),
  cuentaSaldoDolares: or(real, 0),
  tarjetas: list(walletCard),
  contenidoDinamicoCards: homeCardsContent,
  banners,
  urlDescuento: words,
  urlConversor: words,
})

/** One that can't be read hides none of the others, but without the person's own there is nothing to show. */
const walletAccounts: Reader<Read<typeof walletAccount>[]> = (value, at) => {
  const accounts = list(walletAccount)(value, at)
  return accounts.some(({tipoCuenta}) => tipoCuenta === 'natural') ? accounts : wholeList(walletAccount)(value, at)
}

const legalDocument = record({url: words, version: or(whole, 0)})
const noneWhenNull = or(whole, 0)
const amountLimit = record({minimo: noneWhenNull, maximo: noneWhenNull, firstMax: or(amount, 0)})

const walletConfiguration = record({
  transaccionTipo: list(record({transaccionTipo: words, transaccionSubTipo: words, descripcion: text})),
  filtrosHistorialTransacciones: list(
    record({
      idFiltro: whole,
      descripcionFiltro: text,
      detalle: list(record({transaccionTipo: words, transaccionSubTipo: words, cierreEstado: words})),
    }),
  ),
  listaBancos: list(
    record({
      id: text,
      name: text,
      accountTypes: list(record({id: whole, name: text})),
      urlImagenBanco: words,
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
  /** Seconds since 1970. Without it there is this year to look back on. */
  fechaCreacion: (value, at): number => or(whole, Math.floor(Date.now() / 1000))(value, at),
  actualizacionDatosNormativo: record({
    direccion: words,
    /** "S/N" for a home without a number. */
    numeroDireccion: words,
    profesion: words,
    numeroDpto: words,
    /** The occupation was typed, not chosen. */
    profesionOtroFlag: or(flag, true),
    requiereActualizar: or(flag, false),
  }),
  /** The person has a business account too. */
  mostrarCpfj: or(flag, false),
  actualizacionTerminosCondiciones: record({modalBloqueante: or(flag, false), requiereActualizar: or(flag, false)}),
  /** How many declarations of the origin of funds are due. */
  contadorFormularios: or(whole, 0),
})

export const readWalletHome = notEmpty(
  record({
    usuario: walletUser,
    cuentas: walletAccounts,
    configuracion: walletConfiguration,
    promocion: words,
  }),
)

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
