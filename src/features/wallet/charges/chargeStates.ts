import {pesos} from '@/values/thousands'
import {agenda} from '../contacts/Agenda'
import type {WalletMessage} from './messages/messagesApi'

/* What a payment or a charge between two people says, and what can still be done about it. */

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

/** With a minus for what has left the person's wallet. */
export function amountTextFor(message: State & Pick<WalletMessage, 'mensajeMonto'>): string {
  const isGone = ['0-COBRO-CERRADA_OK', '1-PAGO-CERRADA_OK'].includes(keyOf(message))
  return `${isGone ? '-' : ''}${pesos(message.mensajeMonto)}`
}

/** The person was asked for it, and did not want to pay. */
export const isRefusedByPerson = (message: State) => keyOf(message) === '0-COBRO-RECHAZADA'

/** "out" and "in" tell where the money goes, or would go. */
export function directionOf({flagOrigenUsuario, mensajeTipo, mensajeEstado}: State): 'over' | 'in' | 'out' {
  if (mensajeEstado === 'ELIMINADA' || mensajeEstado === 'RECHAZADA') return 'over'
  return (mensajeTipo === 'PAGO') === (flagOrigenUsuario === 0) ? 'in' : 'out'
}

/** What the person can do: take back what they ask for, or answer what they are asked for. */
export function actionsFor(message: State): 'annul' | 'answer' | undefined {
  const key = keyOf(message)
  if (key === '1-COBRO-CREADA') return 'annul'
  return key === '0-COBRO-CREADA' ? 'answer' : undefined
}

/** As the person calls them; a number that is not among the contacts has the name that the wallet knows. */
export const nameOfOther = ({telefonoMovimiento: phone, nombreContactoMovimiento: name}: WalletMessage) =>
  agenda().find(phone)?.name ?? (name || `+${phone}`)
