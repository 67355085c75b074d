import {byName} from '@/values/enumerations'
import {whole, type Reader} from '@/values/records'

type Meaning = {
  /** True also while the account is being opened. */
  canPay?: boolean
  /** Why its owner can't use it. */
  trouble?: 'opening' | 'blocked' | 'barred' | 'closed' | 'inactive' | 'unasked'
}

/** What each state of the wallet's account means to its owner. */
const meanings = {
  ACTIVA: {canPay: true},
  ACTIVANDO: {canPay: true},
  ASIGNADA: {canPay: true, trouble: 'opening'},
  PENDIENTE: {canPay: true, trouble: 'inactive'},
  BLOQUEANDO: {trouble: 'blocked'},
  BLOQUEADA: {trouble: 'blocked'},
  /** A block that the user can't lift. */
  BLOQUEANDO_DURO: {trouble: 'barred'},
  BLOQUEADA_DURO: {trouble: 'barred'},
  CERRADA: {trouble: 'closed'},
  CERRADA_DURO: {trouble: 'closed'},
  /** The phone has no wallet session, or the app does not know the state. */
  INACTIVO: {trouble: 'inactive'},
  /** The request for the state got no response. */
  REFRESH: {trouble: 'unasked'},
} satisfies Record<string, Meaning>

export type WalletState = keyof typeof meanings
export type WalletTrouble = NonNullable<Meaning['trouble']>

const states = Object.keys(meanings) as WalletState[]

export const walletStateOf = (code: unknown): WalletState => byName(states, code) ?? 'INACTIVO'

export const walletMeaning = (state: WalletState): Meaning => meanings[state]

/** Whether the user has a wallet, in the order of the back end's codes. One that has no PIN yet can't be used. */
export const ownWallets = ['none', 'open', 'withoutPin'] as const
export type OwnWallet = (typeof ownWallets)[number]

export const readOwnWallet: Reader<OwnWallet> = (value, at) => ownWallets[whole(value, at)] ?? 'open'
