/*
 * Sends the requests of the registration and turns numeric response codes into typed answers. A
 * code that a reader doesn't expect becomes a refusal with the step's message.
 */
import {paths} from '@/network/endpoints'
import type {Json} from '@/network/http'
import {refuse, type Step} from '@/network/operation'
import {record, strictList, text, whole} from '@/values/records'
import {takeIdempotentStep, takeStepOnce, textOf, tokenOf, userOf} from '../accountStep'
import type {TermsDocument} from './RegistrationController'

/** Returns the owner of the account that already has this e-mail or RUT. */
function ownerOf(step: Step) {
  const {nombre, mail} = userOf(step)
  return {ownerName: textOf(nombre), mail: textOf(mail)}
}

export const checkRegistrationMail = (mail: string) =>
  takeIdempotentStep(paths.signInMail, {mail}, step => {
    // With 3 the address already has an owner. With 2 the owner stays undefined, which submitMail
    // takes as a free address.
    if (step.code !== 2 && step.code !== 3) return refuse(step, step.userMessage)
    return {accessToken: tokenOf(step), owner: step.code === 3 ? ownerOf(step) : undefined}
  })

const readTerms = strictList(record({tipo: text, version: whole, link: text}))

const readTermsDocuments = (data: Json): TermsDocument[] =>
  readTerms(data.tyc, 'tyc').map(({tipo, version, link}) => ({type: tipo, version, link}))

export const checkRegistrationRut = (rut: string) =>
  takeIdempotentStep(paths.signInRut, {rut, numeroSerieRut: ''}, step => {
    const owner = ownerOf(step)
    // A RUT with an account yields no token and no terms: submitRut leaves for the e-mail choice
    // before it needs either.
    if (step.code === 4) return {...owner, isRegistered: true, accessToken: undefined, termsDocuments: []}
    if (step.code !== 5) return refuse(step, step.userMessage)
    // The owner is returned for a free RUT too, because submitRut passes it to the recovery when
    // entryMode is 1.
    return {...owner, isRegistered: false, accessToken: tokenOf(step), termsDocuments: readTermsDocuments(step.data)}
  })

export type NewAccountRequest = {
  nombre: string
  apellido: string
  /** yyyy-MM-dd */
  fechaNacimiento: string
  /**
   * Both are optional because an empty object is sent when there were no documents.
   */
  tyc: {versionAppOrvel?: number; versionPoliticaPrivacidad?: number}
  password: string
}

export const creationRefused = 'Error al registrar usuario'

export const createAccount = (request: NewAccountRequest) =>
  takeStepOnce(paths.user, request, step =>
    step.code === 3 ? {accessToken: tokenOf(step)} : refuse(step, step.userMessage || creationRefused),
  )
