/*
 * Compares each folded text exactly, so signs without a base letter, such as ¿, € and an emoji,
 * must come through unchanged.
 */
import {expect, test} from 'vitest'
import {foldDiacritics} from './foldDiacritics'

test.each([
  ['Ñuñoa, ÁGUA, Agüa', 'Nunoa, AGUA, Agua'],
  ['ａｇｕａ ⓐⓖⓤⓐ', 'agua agua'],
  ['Æsir straße ſ Ǆ ǅ ǆ', 'AEsir strase l DZ Dz dz'],
  ['\u008C\u009C', 'OEoe'],
  ['¿cuánto? 5 € 😀', '¿cuanto? 5 € 😀'],
  ['Mun\u0303oz', 'Munoz'],
])('%s', (text, folded) => expect(foldDiacritics(text)).toBe(folded))
