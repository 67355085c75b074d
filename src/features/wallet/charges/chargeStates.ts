import {pesos} from '@/values/thousands'
import {agenda} from '../contacts/Agenda'
import type {WalletMessage} from './messages/messagesApi'

/* Texts and options for payments and charges between two users. */

const labels: Record<string, string | undefined> = {
  '1-COBRO-CREADA': 'Cobraste',
  '1-COBRO-CERRADA_OK': 'Pagaron tu cobro',
  '1-COBRO-RECHAZADA': 'Rechazaron tu cobro',
  '1-COBRO-ELIMINADA': 'Anulaste tu cobro',
  '1-COBROQR-CERRADA_OK': 'Pagaron tu cobro QR',
  '0-COBRO-CREADA': 'Te cobraron',
  '0-COBRO-CERRADA_OK': 'Pagaste el cobro',
  '0-COBRO-RECHAZADA': 'Rechazaste un cobro',
  '0-COBRO-ELIMINADA': 'Anularon un cobro',
  '0-COBROQR-CERRADA_OK': 'Pagaste un cobro QR',
  '1-PAGO-CERRADA_OK': 'Pagaste',
  '0-PAGO-CERRADA_OK': 'Te pagaron',
}

type State = Pick<WalletMessage, 'flagOrigenUsuario' | 'mensajeTipo' | 'mensajeEstado'>

const keyOf = ({flagOrigenUsuario, mensajeTipo, mensajeEstado}: State) =>
  `${flagOrigenUsuario}-${mensajeTipo}-${mensajeEstado}`

export const statusLabelFor = (message: State) => labels[keyOf(message)] ?? ''

/** Formats the amount, with a minus when the user has paid it. */
export function amountTextFor(message: State & Pick<WalletMessage, 'mensajeMonto'>): string {
  const isGone = ['0-COBRO-CERRADA_OK', '1-PAGO-CERRADA_OK'].includes(keyOf(message))
  return `${isGone ? '-' : ''}${pesos(message.mensajeMonto)}`
}

/** Returns whether the user has rejected a charge that they received. */
export const isRefusedByPerson = (message: State) => keyOf(message) === '0-COBRO-RECHAZADA'

/** Returns the direction of the money, seen from the user, or "over" when none will move. */
export function directionOf({flagOrigenUsuario, mensajeTipo, mensajeEstado}: State): 'over' | 'in' | 'out' {
  if (mensajeEstado === 'ELIMINADA' || mensajeEstado === 'RECHAZADA') return 'over'
  return (mensajeTipo === 'PAGO') === (flagOrigenUsuario === 0) ? 'in' : 'out'
}

/** Returns whether the user can cancel their own charge, or answer one that they received. */
export function actionsFor(message: State): 'annul' | 'answer' | undefined {
  const key = keyOf(message)
  if (key === '1-COBRO-CREADA') return 'annul'
  return key === '0-COBRO-CREADA' ? 'answer' : undefined
}

/** Returns the other user's name from the contacts or from the wallet. Without a name, returns their phone number. */
export const nameOfOther = ({telefonoMovimiento: phone, nombreContactoMovimiento: name}: WalletMessage) =>
  agenda().find(phone)?.name ?? (name || `+${phone}`)
