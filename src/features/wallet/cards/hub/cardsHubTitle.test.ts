import {expect, test} from 'vitest'
import type {CardState} from '../cardStates'
import {cardsHubTitle} from './cardsHubTitle'

const choose = 'Selecciona una tarjeta'
const activate = 'Activa tus tarjetas'

test.each<[CardState | undefined, CardState | undefined, string]>([
  [undefined, undefined, activate],
  ['ASIGNADA', undefined, choose],
  [undefined, 'CERRADA', activate],
  ['ACTIVA', 'ACTIVANDO', choose],
  ['ACTIVA', 'ACTIVA', choose],
  ['CERRADA', 'CERRADA', activate],
  ['CERRADA', 'CERRADA_DURO', choose],
])('a digital card in %s and one of plastic in %s: "%s"', (digital, physical, title) => {
  expect(cardsHubTitle(digital, physical)).toBe(title)
})
