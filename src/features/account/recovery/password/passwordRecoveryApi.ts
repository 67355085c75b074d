import {paths} from '../../../../network/endpoints'
import {accountCall, refused, textOf, userOf} from '../../accountCall'

/** Either the address that a temporary password went to, or why none was sent. */
export const requestTemporaryPassword = () =>
  accountCall(paths.mailToken, {}, answer => {
    if (answer.code === 1) return {mail: '', message: answer.userMessage}
    if (answer.code === 2) return {mail: textOf(userOf(answer).mail), message: ''}
    return refused({})
  })

/** Gives the last digits of the phone that the code went to; none when the RUT is not the account's. */
export const requestRecoverySms = (rut: string) =>
  accountCall(paths.phoneToken, {rut, numeroSerieRut: '', tipoMensaje: 'sms'}, answer => ({
    phone: textOf(userOf(answer).telefono),
  }))

const refusals: Record<number, string> = {
  1: 'El código que ingresaste ha caducado.',
  2: 'El código que ingresaste es incorrecto.',
  3: 'Has superado la cantidad de reintentos.',
}
export const tooManyTries = 3

export const saveNewPassword = (code: string, password: string) =>
  accountCall(paths.password, {codigo: code, password}, answer => {
    if (answer.code === 4) return {name: textOf(userOf(answer).nombre)}
    const message = refusals[answer.code]
    return refused({
      statusCode: message ? '' : '500',
      code: answer.code,
      title: '¡Ups! Hay un problema',
      message: message ?? answer.userMessage,
    })
  })
