/*
 * Sends profile changes and the two steps of an e-mail validation to the back end. Saving the
 * profile and sending the code hand `makeChange` both the request and a test that looks for the
 * change in the user record, while requesting a code is a single step without such a test.
 */
import {makeChange} from '@/network/change'
import {AppConfig, paths} from '@/network/endpoints'
import {askPath, askStep, done, refuse} from '@/network/operation'
import {inRecord} from '@/session/userRecord'
import {takeStep} from '../accountStep'

/**
 * These names serve both as the body of the request and as keys of the user record, so renaming
 * one affects the comparison too.
 */
type ProfileChanges = {nombre: string; apellido: string; fechaNacimiento?: string; genero?: number}

/**
 * Compares just the keys present in `changes`: with `{nombre: 'Ana', apellido: 'Soto'}`, the
 * record's birth date and gender play no part.
 */
export const sendProfile = (changes: ProfileChanges) =>
  makeChange(
    () => askPath(paths.user, changes, done, {method: 'PUT', baseUrl: AppConfig.endpoints.securityBase}),
    inRecord(({usuario}) =>
      (Object.keys(changes) as (keyof ProfileChanges)[]).every(key => usuario[key] === changes[key]),
    ),
  )

/** Requests a code for an e-mail address. */
export const requestMailCode = (mail: string) =>
  takeStep(
    paths.changeMail,
    {mail},
    step => (step.code === 7 ? true : refuse(step, step.userMessage)),
    AppConfig.endpoints.peopleBase,
  )

/** Validates an e-mail address with its code. */
export const sendMailCode = (code: string, address: string) =>
  makeChange(
    () =>
      askStep(
        paths.validateMail,
        {validacionMail: code},
        step => (step.code === 4 ? true : refuse(step, step.userMessage)),
        {baseUrl: AppConfig.endpoints.peopleBase},
      ),
    inRecord(({usuario}) => usuario.mailValidado !== 0 && usuario.mail.toLowerCase() === address),
  )
