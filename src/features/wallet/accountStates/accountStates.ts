/*
 * Turns the state of a wallet account into the texts and the button action of the page shown when
 * it can't be used. Both functions rely on the trouble that walletMeaning finds in a state:
 * isUsable needs a state without one, and accountStateContentFor uses it as the key to a table. A
 * session that has ended has its own fixed content, since it doesn't depend on the account's
 * state.
 */
import {AppConfig} from '@/network/endpoints'
import {walletMeaning, type WalletState, type WalletTrouble} from '@/session/paymentMethods/walletStates'

/** Texts and action for an account that can't be used. */
export type AccountStateContent = {
  title: string
  message: string
  /** The action of the page's button. */
  wayOut: 'recover' | 'reactivate' | 'leave'
  isClosed?: boolean
}

/** Returns whether an account in this state can be used. */
export const isUsable = (state: WalletState | undefined) => !!state && !walletMeaning(state).trouble

export function accountStateContentFor(state: WalletState): AccountStateContent {
  const callUs = `Si tienes dudas, contáctanos al ${AppConfig.supportPhone.shown}`
  const blocked = 'Por seguridad tu cuenta está bloqueada'
  const unavailable: AccountStateContent = {title: 'Cuenta no disponible', message: callUs, wayOut: 'leave'}
  // The Record type makes the compiler demand content for each kind of trouble, so a new kind
  // can't be forgotten here.
  const contents: Record<WalletTrouble, AccountStateContent> = {
    blocked: {
      title: blocked,
      message: 'Para reactivar tu cuenta, valida tu identidad y crea un nuevo PIN',
      wayOut: 'reactivate',
    },
    barred: {title: blocked, message: callUs, wayOut: 'leave'},
    closed: {
      title: 'Tu cuenta se encuentra cerrada',
      message: 'Tu cuenta está cerrada permanentemente y no es posible abrir una nueva en este momento.',
      wayOut: 'leave',
      isClosed: true,
    },
    opening: {
      title: 'Estamos preparando tu cuenta Orvel Pay 😉',
      message:
        'Necesitamos unos momentos para terminar el registro de tu nueva cuenta digital.\nVuelve a ingresar en 5 a 10 minutos y comienza a utilizar Orvel Pay.',
      wayOut: 'leave',
    },
    inactive: unavailable,
    unasked: unavailable,
  }
  // BLOQUEADA, for example, gives the "blocked" entry with "reactivate". A state without trouble
  // has no key, and falls back to "Cuenta no disponible".
  return contents[walletMeaning(state).trouble ?? 'inactive']
}

/**
 * The one content with "recover": the account types above never lead to it, because here the
 * session is missing and not the account.
 */
export const closedSession: AccountStateContent = {
  title: 'Por seguridad tu sesión se ha cerrado',
  message: 'Valida tu identidad  y crea tu PIN para acceder a tu cuenta.',
  wayOut: 'recover',
}
