import {paths} from '@/network/endpoints'
import {refuse} from '@/network/operation'
import {text} from '@/values/records'
import {askOnTheWay, takeStep, takeStepOnce, textOf, tokenOf, userOf} from '../accountStep'

/** Gives the token with which the code is checked. */
export const sendSignInCode = (phoneNumber: string, tipoMensaje: 'sms' | 'voice') =>
  takeStep(paths.signInPhone, {telefono: Number(`56${phoneNumber}`), tipoMensaje}, step =>
    step.code === 2 ? {accessToken: tokenOf(step)} : refuse(step, step.userMessage),
  )

/** Who has the number, if anybody does. */
export const validateSignInCode = (code: string) =>
  takeStepOnce(paths.signInSms, {sms: code}, step => {
    const accessToken = tokenOf(step)
    if (step.code === 3) return {accessToken, owner: undefined}
    if (step.code !== 4) return refuse(step, step.userMessage)
    const {nombre, mail} = userOf(step)
    // The password is checked under this address.
    return {accessToken, owner: {name: textOf(nombre), mail: text(mail, 'mail')}}
  })

export const signInWithPassword = (mail: string, password: string) =>
  askOnTheWay(paths.sessionToken, {password, username: mail}, step =>
    // An answer that says nothing is no yes. The same password again would only count as another try.
    Number(step.data.codigoRespuesta) === 3
      ? {accessToken: tokenOf(step), contactId: textOf(step.data.contactId) || undefined}
      : refuse(step, step.userMessage),
  )
