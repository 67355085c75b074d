/*
 * Flattens an alliance for its dialog, with the privacy consent starting unchecked.
 */
import type {Alliance} from '../parkingApi'

export const toAllianceTerms = ({partner, imageUrl, terms, privacy: {version, tipo, link}}: Alliance) => ({
  partner,
  imageUrl,
  termsUrl: terms.link,
  consent: {version, tipo, url: link, partner, checked: false},
})
