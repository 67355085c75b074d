import {AppConfig} from '../../../network/endpoints'

/** Why the wallet cannot be opened, and what its owner can do. */
export type AccountStateContent = {
  title: string
  message: string
  /** What the only button does. */
  wayOut: 'recover' | 'reactivate' | 'leave'
  isClosed?: boolean
}

const isAny = (state: string, ...states: string[]) => states.includes(state)

/** Who may use the wallet's home. */
export const isUsable = (state: string) => isAny(state, 'ACTIVA', 'ACTIVANDO')

export function accountStateContentFor(state: string): AccountStateContent {
  const callUs = `Si tienes dudas, contáctanos al ${AppConfig.supportPhone.shown}`
  const blocked = 'Por seguridad tu cuenta está bloqueada'
  if (isAny(state, 'BLOQUEANDO', 'BLOQUEADA')) {
    const message = 'Para reactivar tu cuenta, valida tu identidad y crea un nuevo PIN'
    return {title: blocked, message, wayOut: 'reactivate'}
  }
  if (isAny(state, 'BLOQUEANDO_DURO', 'BLOQUEADA_DURO')) return {title: blocked, message: callUs, wayOut: 'leave'}
  if (isAny(state, 'CERRADA', 'CERRADA_DURO')) {
    return {
      title: 'Tu cuenta se encuentra cerrada',
      message: 'Tu cuenta está cerrada permanentemente y no es posible abrir una nueva en este momento.',
      wayOut: 'leave',
      isClosed: true,
    }
  }
  if (state === 'ASIGNADA') {
    return {
      title: 'Estamos preparando tu cuenta Orvel Pay 😉',
      message:
        'Necesitamos unos momentos para terminar el registro de tu nueva cuenta digital.\nVuelve a ingresar en 5 a 10 minutos y comienza a utilizar Orvel Pay.',
      wayOut: 'leave',
    }
  }
  return {title: 'Cuenta no disponible', message: callUs, wayOut: 'leave'}
}

export const closedSession: AccountStateContent = {
  title: 'Por seguridad tu sesión se ha cerrado',
  message: 'Valida tu identidad  y crea tu PIN para acceder a tu cuenta.',
  wayOut: 'recover',
}
