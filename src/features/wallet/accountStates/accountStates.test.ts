/*
 * Checks the title and the button's action that account states lead to, such as "reactivate" for
 * BLOQUEANDO and BLOQUEADA but "leave" for BLOQUEADA_DURO.
 */
import {expect, test} from 'vitest'
import {accountStateContentFor} from './accountStates'

test.each([
  ['BLOQUEANDO', 'Por seguridad tu cuenta está bloqueada', 'reactivate'],
  ['BLOQUEADA', 'Por seguridad tu cuenta está bloqueada', 'reactivate'],
  ['BLOQUEADA_DURO', 'Por seguridad tu cuenta está bloqueada', 'leave'],
  ['CERRADA_DURO', 'Tu cuenta se encuentra cerrada', 'leave'],
  ['ASIGNADA', 'Estamos preparando tu cuenta Orvel Pay 😉', 'leave'],
  ['INACTIVO', 'Cuenta no disponible', 'leave'],
] as const)('an account in state "%s" has the title "%s" and the action "%s"', (state, title, wayOut) => {
  // Compares only these two fields, so a changed message or isClosed doesn't fail here.
  expect(accountStateContentFor(state)).toMatchObject({title, wayOut})
})
