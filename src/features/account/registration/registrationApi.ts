import {paths} from '../../../network/endpoints'
import type {Json} from '../../../network/http'
import {list, record, text, whole} from '../../../values/records'
import {accountCall, refused, textOf, tokenOf, userOf, type AccountAnswer} from '../accountCall'
import type {TermsDocument} from './RegistrationController'

/** Who has an account under the same e-mail or RUT. */
function ownerOf(answer: AccountAnswer) {
  const {nombre, mail} = userOf(answer)
  return {ownerName: textOf(nombre), mail: textOf(mail)}
}

export const checkRegistrationMail = (mail: string) =>
  accountCall(paths.signInMail, {mail}, answer => {
    const accessToken = tokenOf(answer)
    if (answer.code === 2) return {accessToken, linked: false, ownerName: ''}
    if (answer.code === 3) return {accessToken, linked: true, ownerName: ownerOf(answer).ownerName}
    return refused({code: answer.code, message: answer.userMessage})
  })

const readTerms = list(record({tipo: text, version: whole, link: text}))

const readTermsDocuments = (data: Json): TermsDocument[] =>
  readTerms(data.tyc, 'tyc').map(({tipo, version, link}) => ({type: tipo, version, link}))

type RutCheckResult = {
  registered: boolean
  ownerName: string
  mail: string
  accessToken?: string
  termsDocuments: TermsDocument[]
}

export const checkRegistrationRut = (rut: string) =>
  accountCall<RutCheckResult>(paths.signInRut, {rut, numeroSerieRut: ''}, answer => {
    const owner = ownerOf(answer)
    if (answer.code === 4) return {...owner, registered: true, termsDocuments: []}
    if (answer.code !== 5) return refused({message: answer.userMessage})
    const termsDocuments = readTermsDocuments(answer.data)
    return {...owner, registered: false, accessToken: tokenOf(answer), termsDocuments}
  })

export type NewAccountRequest = {
  nombre: string
  apellido: string
  /** yyyy-MM-dd */
  fechaNacimiento: string
  tyc: {versionAppOrvel?: number; versionPoliticaPrivacidad?: number}
  password: string
}

export const creationRefused = 'Error al registrar usuario'

export const createAccount = (request: NewAccountRequest) =>
  accountCall(paths.user, request, answer =>
    answer.code === 3 ? {accessToken: tokenOf(answer)} : refused({message: creationRefused}),
  )
