import {walletStateOf} from '@/session/payments/walletStates'
import type {AccountTypeEnum} from '@/values/enumerations'
import {
  anything,
  date,
  flag,
  list,
  listOrEmpty,
  or,
  orEmpty,
  readableList,
  readableListOrEmpty,
  real,
  record,
  text,
  whenAbsent,
  whole,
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
  transaccionMonto: real,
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

const absentText = whenAbsent(text, '')

const walletCard = record({
  cuentaId: absentText,
  tarjetaId: absentText,
  tarjetaDescripcion: absentText,
  tarjetaEstado: absentText,
  tarjetaEstadoOrvel: readCardState,
  /** "D" digital, "F" physical. */
  tarjetaTipo: absentText,
  ultimos4Digitos: whenAbsent<string | null>(or(text, null), ''),
  pinActivo: whenAbsent(whole, 0),
})

const prepaidCardText = orEmpty(record({title: optionalText, subtitle: optionalText, buttonText: optionalText}))

const homeCardsContent = orEmpty(
  record({
    cardHomeOrvelPay: orEmpty(
      record({
        title: optionalText,
        subtitle: optionalText,
        lockEnvelopeText: optionalText,
        greenTagText: optionalText,
      }),
    ),
    cardHomeTarjetaDigital: prepaidCardText,
    cardHomeTarjetaFisica: prepaidCardText,
  }),
)

const banner = record({
  link: orEmpty(record({isDeeplink: or(flag, false), value: optionalText})),
  bannerImage: optionalText,
})

const banners = orEmpty(
  record({
    bannersPropuestaValor: readableListOrEmpty(banner),
    bannersDescuentos: readableListOrEmpty(banner),
    urlDescuento: optionalText,
  }),
)

const personTypes: Record<string, AccountTypeEnum | undefined> = {COMERCIO: 'comercio', NATURAL: 'natural'}
const personType: Reader<AccountTypeEnum> = (value, at) => personTypes[text(value, at)] ?? 'empty'

const accountFields = record({
  cuentaId: text,
  cuentaDescripcion: text,
  cuentaEstado: text,
  cuentaEstadoOrvel: (value, at) => walletStateOf(text(value, at)),
  cuentaTipo: text,
  tipoCuenta: personType,
  cuentaSaldo: real,
  saldoMaximo: or(real, 1_000_000),
  cuentaSaldoDolares: real,
  /** Never shown: the history fetches its own. */
  movimientos: list(anything),
  tarjetas: readableList(walletCard),
  contenidoDinamicoCards: homeCardsContent,
  banners,
  urlDescuento: optionalText,
  urlConversor: optionalText,
})

const walletAccount = (value: unknown, at?: string) => {
  const {movimientos: _, ...account} = accountFields(value, at)
  return account
}

const legalDocument = record({url: text, version: whole})
const noneWhenNull = or(whole, 0)
const amountLimit = record({minimo: noneWhenNull, maximo: noneWhenNull, firstMax: or(real, 0)})

const walletConfiguration = record({
  transaccionTipo: readableList(record({transaccionTipo: text, transaccionSubTipo: text, descripcion: text})),
  filtrosHistorialTransacciones: readableList(
    record({
      idFiltro: whole,
      descripcionFiltro: text,
      detalle: readableList(record({transaccionTipo: text, transaccionSubTipo: text, cierreEstado: optionalText})),
    }),
  ),
  listaBancos: readableList(
    record({
      id: text,
      name: text,
      accountTypes: readableList(record({id: whole, name: text})),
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
    recargasCredito: whenAbsent(amountLimit, {minimo: 3000, maximo: 30_000, firstMax: 0}),
    abonoEfectivo: amountLimit,
    retiroEfectivo: amountLimit,
  }),
  tipoCambio: whenAbsent(real, 0),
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
  cuentas: listOrEmpty(walletAccount),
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
