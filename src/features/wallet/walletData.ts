import {walletStateOf} from '@/session/paymentMethods/walletStates'
import type {AccountTypeEnum} from '@/values/enumerations'
import {
  amount,
  date,
  displayText,
  flag,
  list,
  nonEmptyText,
  notEmpty,
  optional,
  or,
  orUnreadable,
  real,
  record,
  strictList,
  text,
  textOrEmpty,
  UnreadableRecord,
  whole,
  textOrNone,
  type DisplayText,
  type Read,
  type Reader,
} from '@/values/records'
import {readCardState} from './cards/cardStates'

/* The wallet's home data, one response for all its screens, with the keys of the back end. */

const gloss = record({
  titulo: textOrEmpty,
  subTitulo: textOrEmpty,
  tipoMovimiento: textOrEmpty,
  desdeTitulo: textOrEmpty,
  desdeSubTitulo: textOrNone,
  desdeDetalle: textOrEmpty,
  haciaTitulo: textOrEmpty,
  haciaSubTitulo: textOrNone,
  haciaDetalle: textOrEmpty,
  tituloCredito: textOrEmpty,
  tituloDebito: textOrEmpty,
  comentario: textOrEmpty,
})

export const readMovement = record({
  /** Empty while the transaction is still open. */
  cierreEstado: optional(text),
  cierreEstadoDescripcion: textOrNone,
  transaccionMonto: amount,
  moneda: textOrEmpty,
  transaccionCodigoAutorizacion: optional(text),
  transaccionTipo: optional(nonEmptyText),
  transaccionSubTipo: optional(nonEmptyText),
  transaccionOrigen: optional(nonEmptyText),
  /** "CREDITO" or "DEBITO". */
  signoMovimiento: textOrNone,
  transaccionFechaDatetime: date,
  transaccionFechaDatetimeConfirmada: or(date, undefined),
  glosa: or(gloss, gloss({})),
  transaccionTipoCambio: textOrNone,
  transaccionMontoOriginal: textOrNone,
})

const walletCard = record({
  tarjetaId: nonEmptyText,
  tarjetaEstadoOrvel: readCardState,
  /** "D" digital, "F" physical. */
  tarjetaTipo: nonEmptyText,
  ultimos4Digitos: textOrNone,
  pinActivo: or(whole, 0),
})

/** Without a title a card would have no name for screen readers. */
const titleOr =
  (title: string): Reader<DisplayText> =>
  (value, at) =>
    displayText(orUnreadable(text, '')(value, at) || title)

const cardTexts = (title: string) => {
  const read = record({title: titleOr(title), subtitle: textOrEmpty, buttonText: textOrEmpty})
  return or(read, read({}))
}
const balanceCardText = record({
  title: titleOr('Tarjetas'),
  subtitle: textOrEmpty,
  lockEnvelopeText: textOrEmpty,
  greenTagText: textOrEmpty,
})

const homeCardsContent = record({
  cardHomeOrvelPay: or(balanceCardText, balanceCardText({})),
  cardHomeTarjetaDigital: cardTexts('Tarjeta digital'),
  cardHomeTarjetaFisica: cardTexts('Tarjeta física'),
})

const bannerLink = record({isDeeplink: or(flag, false), value: textOrNone})
const banner = record({link: or(bannerLink, bannerLink({})), bannerImage: text})
const banners = record({bannersDescuentos: orUnreadable(list(banner), []), urlDescuento: textOrNone})

const personTypes: Record<string, AccountTypeEnum | undefined> = {COMERCIO: 'comercio', NATURAL: 'natural'}
const personType: Reader<AccountTypeEnum> = (value, at) => personTypes[text(value, at)] ?? 'empty'

/**
 * Keeps `undefined` for entries that can't be read, so that the user is not offered a card or an account that they
 * already have.
 */
const listWithGaps = <T>(item: Reader<T>) => strictList(optional(item))

const walletAccount = record({
  cuentaId: nonEmptyText,
  cuentaEstadoOrvel: (value, at) => walletStateOf(nonEmptyText(value, at)),
  tipoCuenta: personType,
  cuentaSaldo: amount,
  saldoMaximo: or(amount, 1_000_000),
  cuentaSaldoDolares: optional(real),
  tarjetas: optional(listWithGaps(walletCard)),
  contenidoDinamicoCards: or(homeCardsContent, homeCardsContent({})),
  banners: or(banners, banners({})),
  urlDescuento: textOrNone,
  urlConversor: textOrNone,
})

/**
 * Reads the accounts. One that can't be read does not hide the others, but without the personal account there is
 * nothing to show.
 */
const walletAccounts: Reader<(Read<typeof walletAccount> | undefined)[]> = (value, at) => {
  const accounts = listWithGaps(walletAccount)(value, at)
  if (accounts.some(account => account?.tipoCuenta === 'natural')) return accounts
  // If an account can't be read, this throws with the reason.
  if (!strictList(walletAccount)(value, at).length) return []
  throw new UnreadableRecord(`${at}: personal account expected`)
}

const legalDocument = record({url: textOrNone, version: optional(whole)})
const unknownDocument = legalDocument({})
/**
 * Reads the limits for one kind of transaction. Missing ones have a default, because with 0 no money could be moved.
 * The bank checks each amount again.
 */
const amountLimit = (minimo: number, maximo: number) => {
  const read = record({
    minimo: orUnreadable(whole, minimo),
    maximo: orUnreadable(whole, maximo),
    /** Maximum on the first day, for a bank account to which the user has never sent money. */
    firstMax: optional(amount),
  })
  return or(read, read({}))
}

const limits = record({
  /** Transfers to the user's own bank accounts, and to those of other people. */
  tefCuentaPropia: amountLimit(1, 500_000),
  tefTercero: amountLimit(1, 500_000),
  /** Transfers between wallets. */
  transferenciasinternas: amountLimit(1, 500_000),
  recargas: amountLimit(3000, 150_000),
  recargasCredito: amountLimit(3000, 30_000),
  abonoEfectivo: amountLimit(1, 100_000),
  retiroEfectivo: amountLimit(1, 30_000),
})

export const defaultLimits = limits({})

const historyFilter = record({
  idFiltro: whole,
  descripcionFiltro: text,
  // Strict, because a filter that lacks a kind would hide its movements.
  detalle: strictList(record({transaccionTipo: text, transaccionSubTipo: text, cierreEstado: textOrNone})),
})

const bank = record({
  id: text,
  name: text,
  accountTypes: list(record({id: whole, name: text})),
  urlImagenBanco: textOrNone,
})

const walletConfiguration = record({
  filtrosHistorialTransacciones: orUnreadable(list(historyFilter), []),
  listaBancos: orUnreadable(list(bank), []),
  terminosCondiciones: or(legalDocument, unknownDocument),
  terminosCondicionesTarjetaDigital: or(legalDocument, unknownDocument),
  terminosCondicionesTarjetaFisica: or(legalDocument, unknownDocument),
  politicaPrivacidad: or(legalDocument, unknownDocument),
  limites: or(limits, defaultLimits),
  tipoCambio: or(real, 0),
})

const regulatoryData = record({
  direccion: optional(text),
  /** "S/N" for a home without a number. */
  numeroDireccion: textOrNone,
  profesion: optional(text),
  numeroDpto: textOrNone,
  /** The user has typed their occupation, and not chosen it from the list. */
  profesionOtroFlag: or(flag, true),
  requiereActualizar: or(flag, false),
})

const walletUser = record({
  /** Seconds since 1970. */
  fechaCreacion: optional(whole),
  actualizacionDatosNormativo: or(regulatoryData, regulatoryData({})),
  /** The user has a business account, too. */
  mostrarCpfj: or(flag, false),
  actualizacionTerminosCondiciones: record({modalBloqueante: optional(flag), requiereActualizar: or(flag, false)}),
  /** How many declarations of the origin of funds are due. */
  contadorFormularios: optional(whole),
})

export const readWalletHome = notEmpty(
  record({
    usuario: walletUser,
    cuentas: or(walletAccounts, []),
    configuracion: or(walletConfiguration, walletConfiguration({})),
    promocion: textOrEmpty,
  }),
)

export type WalletMovement = Read<typeof readMovement>
export type WalletCard = Read<typeof walletCard>
export type WalletBanner = Read<typeof banner>
export type WalletAccount = Read<typeof walletAccount>
export type AmountLimit = Read<typeof limits>['tefTercero']
export type HistoryFilter = Read<typeof historyFilter>
export type RegulatoryData = Read<typeof regulatoryData>
export type WalletHomeInfo = Read<typeof readWalletHome>
