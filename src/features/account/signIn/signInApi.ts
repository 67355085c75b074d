import {paths} from '@/network/endpoints'
import {refuse} from '@/network/operation'
import {text} from '@/values/records'
import {takeIdempotentStep, takeStep, takeStepOnce, textOf, tokenOf, userOf} from '../accountStep'

/** Requests a code. Returns the access token that signs the request to check it. */
export const sendSignInCode = (phoneNumber: string, tipoMensaje: 'sms' | 'voice') =>
  takeStep(paths.signInPhone, {telefono: Number(`56${phoneNumber}`), tipoMensaje}, step =>
    step.code === 2 ? {accessToken: tokenOf(step)} : refuse(step, step.userMessage),
  )

/** Returns the owner of the phone number, or `undefined` for a number without an account. */
export const validateSignInCode = (code: string) =>
  takeStepOnce(paths.signInSms, {sms: code}, step => {
    const accessToken = tokenOf(step)
    if (step.code === 3) return {accessToken, owner: undefined}
    if (step.code !== 4) return refuse(step, step.userMessage)
    const {nombre, mail} = userOf(step)
    // Required, because the password is sent together with this address.
    return {accessToken, owner: {name: textOf(nombre), mail: text(mail, 'mail')}}
  })

export const signInWithPassword = (mail: string, password: string) =>
  takeIdempotentStep(paths.sessionToken, {password, username: mail}, step => {
    const code = textOf(step.data.codigoRespuesta)
    if (Number(code) === 3) return {accessToken: tokenOf(step), contactId: textOf(step.data.contactId) || undefined}
    // Without a code and a reason, this refusal is not about the password. It must not become `lost`: the request would
    // be repeated, and might count as another wrong password.
    return {...refuse(step, step.userMessage), isOfStep: !!code || !!step.userMessage}
  })
