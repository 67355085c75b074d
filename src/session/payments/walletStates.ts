import {byName} from '@/values/enumerations'
import {whole, type Reader} from '@/values/records'

type Meaning = {
  /** Also while it is being opened. */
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
  /** Its owner can't end that. */
  BLOQUEANDO_DURO: {trouble: 'barred'},
  BLOQUEADA_DURO: {trouble: 'barred'},
  CERRADA: {trouble: 'closed'},
  CERRADA_DURO: {trouble: 'closed'},
  /** On a phone without its session, and whatever nobody here knows. */
  INACTIVO: {trouble: 'inactive'},
  /** Nobody has answered. */
  REFRESH: {trouble: 'unasked'},
} satisfies Record<string, Meaning>

export type WalletState = keyof typeof meanings
export type WalletTrouble = NonNullable<Meaning['trouble']>

const states = Object.keys(meanings) as WalletState[]

export const walletStateOf = (code: unknown): WalletState => byName(states, code) ?? 'INACTIVO'

export const walletMeaning = (state: WalletState): Meaning => meanings[state]

/** What a person has of a wallet, by the back end's codes. Who has opened one and left before it had its PIN can't use it yet. */
export const ownWallets = ['none', 'open', 'withoutPin'] as const
export type OwnWallet = (typeof ownWallets)[number]

export const readOwnWallet: Reader<OwnWallet> = (value, at) => ownWallets[whole(value, at)] ?? 'open'
