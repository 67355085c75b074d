/*
 * Checks the hub's title for pairs of a digital and a physical card's state, where `undefined`
 * stands for a card that the user does not have.
 */
import {expect, test} from 'vitest'
import type {CardState} from '../cardStates'
import {cardsHubTitle} from './cardsHubTitle'

const choose = 'Selecciona una tarjeta'
const activate = 'Activa tus tarjetas'

// Two different states are enough for a choice, as the last row shows. Equal states count once, so
// `ACTIVA` twice needs the state itself to offer a choice, and `CERRADA` twice does not.
test.each<[CardState | undefined, CardState | undefined, string]>([
  [undefined, undefined, activate],
  ['ASIGNADA', undefined, choose],
  [undefined, 'CERRADA', activate],
  ['ACTIVA', 'ACTIVANDO', choose],
  ['ACTIVA', 'ACTIVA', choose],
  ['CERRADA', 'CERRADA', activate],
  ['CERRADA', 'CERRADA_DURO', choose],
])('with a digital card in state %s and a physical one in state %s the title is "%s"', (digital, physical, title) => {
  expect(cardsHubTitle(digital, physical)).toBe(title)
})
