import type {User} from '../server/users'
import {fullName} from './notices'

/** Somebody or something that gives or takes money, as the history names it. */
export type Side = readonly [titulo: string, subTitulo?: string, detalle?: string]

export type MovementTexts = ReturnType<typeof movementTexts>

/** What the history says of a movement; the account that takes the money may call it by another name. */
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

/** The person's own account, or that of their business. */
export const ownSide = (user: User, accountId = user.accountNumber): Side => [
  fullName(user),
  'Orvel Pay',
  `Cuenta N° ${accountId}`,
]
