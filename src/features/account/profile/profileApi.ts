import {makeChange} from '@/network/change'
import {AppConfig, paths} from '@/network/endpoints'
import {askPath, done, refuse} from '@/network/operation'
import {takeStep} from '../accountStep'

type ProfileChanges = {nombre: string; apellido: string; fechaNacimiento?: string; genero?: number}

export const sendProfile = (changes: ProfileChanges) =>
  makeChange(
    () => askPath(paths.user, changes, done, {method: 'PUT', baseUrl: AppConfig.endpoints.securityBase}),
    'again',
  )

/** Has a code sent to an address. */
export const requestMailCode = (mail: string) =>
  takeStep(
    paths.changeMail,
    {mail},
    step => (step.code === 7 ? true : refuse(step, step.userMessage)),
    AppConfig.endpoints.peopleBase,
  )

export const sendMailCode = (code: string) =>
  takeStep(
    paths.validateMail,
    {validacionMail: code},
    step => (step.code === 4 ? true : refuse(step, step.userMessage)),
    AppConfig.endpoints.peopleBase,
  )
