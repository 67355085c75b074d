import type {TermsDocument} from './RegistrationController'

export type TermsPart = {text: string; link?: string}

const isPrivacy = ({type}: TermsDocument) => type === 'politicaPrivacidad'

const nameOf = (document: TermsDocument) =>
  isPrivacy(document) ? 'política de privacidad' : 'términos y condiciones de la App Orvel y Brio'

/** Returns the sentence beside the check box. For three or more documents it only names the first. */
export function termsParts(documents: TermsDocument[]): TermsPart[] {
  const [first, second] = documents
  if (!first) return [{text: 'He leído y acepto los términos y \ncondiciones de la App Orvel y Brio'}]
  const parts: TermsPart[] = [
    {text: `He leído y acepto ${isPrivacy(first) ? 'la' : 'los'} `},
    {text: nameOf(first), link: first.link},
  ]
  if (second && documents.length === 2) parts.push({text: ' y '}, {text: `${nameOf(second)} `, link: second.link})
  return parts
}
