import {paths} from '@/network/endpoints'
import {notMade} from '@/network/change'
import {refuse, type Refused} from '@/network/operation'
import {optional, text} from '@/values/records'
import {takeStep, takeStepOnce, textOf, userOf} from '../../accountStep'

/** Returns the address that a temporary password went to, if the response names it. */
export const requestTemporaryPassword = () =>
  takeStep(paths.mailToken, {}, step =>
    step.code === 2 ? {mail: optional(text)(userOf(step).mail)} : refuse(step, step.userMessage),
  )

const rutOfAnother: Refused = {...notMade, code: 'rut'}
export const isRutOfAnother = ({code}: Refused) => code === rutOfAnother.code

/**
 * Returns the last digits of the phone that received the code. A response without them means that the RUT belongs to
 * another account.
 */
export const requestRecoverySms = (rut: string) =>
  takeStep(paths.phoneToken, {rut, numeroSerieRut: '', tipoMensaje: 'sms'}, step => {
    const phone = textOf(userOf(step).telefono)
    return phone ? {phone} : rutOfAnother
  })

const refusedCodes: Record<string, string> = {
  1: 'El código que ingresaste ha caducado.',
  2: 'El código que ingresaste es incorrecto.',
  3: 'Has superado la cantidad de reintentos.',
}

/** Returns whether the code was refused, and not the password. */
export const isCodeRefused = ({code}: Refused) => code in refusedCodes
export const isLastTry = ({code}: Refused) => code === '3'

export const saveNewPassword = (code: string, password: string) =>
  takeStepOnce(paths.password, {codigo: code, password}, step =>
    step.code === 4 ? {name: textOf(userOf(step).nombre)} : refuse(step, refusedCodes[step.code] ?? step.userMessage),
  )
