/*
 * Checks the sentence that termsParts builds for zero, one, two and three documents. Each part
 * with a link is wrapped in square brackets, so that one string comparison covers both the wording
 * and the place of the links.
 */
import {expect, test} from 'vitest'
import {termsParts} from './termsParts'

const terms = {type: 'appOrvel', version: 4, link: 'https://orvel.cl/terminos'}
const privacy = {type: 'politicaPrivacidad', version: 3, link: 'https://orvel.cl/privacidad'}

// In the row with two documents, the space before the last bracket belongs to the linked text.
test.each([
  [[], 'He leído y acepto los términos y \ncondiciones de la App Orvel y Brio'],
  [[privacy], 'He leído y acepto la [política de privacidad]'],
  [
    [terms, privacy],
    'He leído y acepto los [términos y condiciones de la App Orvel y Brio] y [política de privacidad ]',
  ],
  [[terms, privacy, privacy], 'He leído y acepto los [términos y condiciones de la App Orvel y Brio]'],
])('the sentence beside the check box names and links the documents: %#', (documents, sentence) => {
  const parts = termsParts(documents).map(({text, link}) => (link ? `[${text}]` : text))
  expect(parts.join('')).toBe(sentence)
})
