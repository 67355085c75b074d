import {paths} from '../../../network/endpoints'
import {map} from '../../../values/records'
import {accountCall, refused, textOf, tokenOf} from '../accountCall'

const codeTitle = '¡Ups! Hay un problema'

function askForCode(phoneNumber: string, tipoMensaje: 'sms' | 'voice', said?: {title: string; message: string}) {
  return accountCall(paths.signInPhone, {telefono: Number(`56${phoneNumber}`), tipoMensaje}, answer =>
    answer.code === 2
      ? {title: '', message: answer.userMessage, ...said, accessToken: tokenOf(answer)}
      : refused({code: answer.code, message: answer.userMessage}),
  )
}

export const requestSignInCode = (phoneNumber: string) => askForCode(phoneNumber, 'sms')

export const requestSignInCall = (phoneNumber: string) =>
  askForCode(phoneNumber, 'voice', {title: 'Te estamos llamando', message: 'Tu teléfono debe sonar en 3..2..'})

export const resendSignInCode = (phoneNumber: string) =>
  askForCode(phoneNumber, 'sms', {title: '¡Reenviado!', message: 'El nuevo SMS debe estar por llegar.'})

export type CodeCheckData = {accessToken?: string; ownerName: string; mail: string; userExists: boolean}

export const validateSignInCode = (code: string) =>
  accountCall<CodeCheckData>(paths.signInSms, {sms: code}, answer => {
    const accessToken = tokenOf(answer)
    if (answer.code === 3) return {accessToken, ownerName: '', mail: '', userExists: false}
    if (answer.code === 4) {
      const {nombre, mail} = map(answer.data.usuario)
      return {accessToken, ownerName: textOf(nombre), mail: textOf(mail), userExists: true}
    }
    const refusal = {title: codeTitle, message: answer.userMessage}
    if (answer.code !== 2) return refused(refusal)
    return refused({...refusal, code: 2, remainingAttempts: Number(answer.data.intentosRestantes)})
  })

export const signInWithPassword = (mail: string, password: string) =>
  accountCall(paths.sessionToken, {password, username: mail}, answer =>
    answer.code === 3
      ? {accessToken: tokenOf(answer), contactId: textOf(answer.data.contactId) || undefined}
      : refused({title: 'Tenemos un problema', message: answer.userMessage}),
  )
