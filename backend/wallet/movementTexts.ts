import type {User} from '../server/users'
import {fullName} from './notices'

/** Payer or recipient, as the history shows them. */
export type Side = readonly [titulo: string, subTitulo?: string, detalle?: string]

export type MovementTexts = ReturnType<typeof movementTexts>

/** The texts of a movement. The recipient may see another title than the payer. */
export const movementTexts = (
  titulo: string,
  kind: string,
  from: Side,
  to: Side,
  comentario = '',
  tituloCredito = titulo,
) => ({
  titulo,
  tituloCredito,
  tituloDebito: titulo,
  subTitulo: to[0],
  tipoMovimiento: kind,
  desdeTitulo: from[0],
  desdeSubTitulo: from[1] ?? '',
  desdeDetalle: from[2] ?? '',
  haciaTitulo: to[0],
  haciaSubTitulo: to[1] ?? '',
  haciaDetalle: to[2] ?? '',
  comentario,
})

/** The user's account as payer or recipient. */
export const ownSide = (user: User, accountId = user.accountNumber): Side => [
  fullName(user),
  'Orvel Pay',
  `Cuenta N° ${accountId}`,
]
