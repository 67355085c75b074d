import {AppConfig, paths} from '@/network/endpoints'
import {askStep, refuse, type Step} from '@/network/operation'
import {flag, orUnreadable, text} from '@/values/records'
import {takeIdempotentStep, takeStep, takeStepOnce, textOf, tokenOf} from '../../accountStep'

const refuseInWords = (step: Step) => refuse(step, textOf(step.data.userMessage) || step.userMessage)

/** Requests a code for the recovery. With an empty `mail` it is sent to the account's own address. */
export const requestRecoveryStart = (mail: string) =>
  takeStep(paths.recoveryStart, mail ? {cambiaMail: true, mail} : {cambiaMail: false}, step =>
    step.code === 1 ? {accessToken: tokenOf(step)} : refuseInWords(step),
  )

export const requestEmailCodeValidation = (codigo: string) =>
  takeStepOnce(paths.recoveryMail, {codigo}, step => {
    if (step.code !== 1) return refuseInWords(step)
    const {mail, flagAutenticar} = step.data
    return {accessToken: tokenOf(step), mail: textOf(mail), authenticateOnly: orUnreadable(flag, false)(flagAutenticar)}
  })

export const requestVerificationSession = () =>
  takeIdempotentStep(paths.recoveryIdentitySession, {}, step =>
    step.code === 1 || step.code === 2
      ? {
          accessToken: tokenOf(step),
          // Required: without the token the check would fail, and the app would blame the user's pictures.
          sdkToken: text(step.data.jumioSdkToken, 'jumioSdkToken'),
          kind: step.code === 1 ? ('verification' as const) : ('authentication' as const),
        }
      : refuseInWords(step),
  )

const pending = 0

/** Returns the verdict of the check. With 1 and 2 the user can go on. */
export const requestVerificationStatus = () =>
  askStep(
    paths.recoveryVerification,
    {},
    step => ({
      code: step.data.codigoRespuesta == null ? pending : step.code,
      title: textOf(step.data.tituloRespuesta),
      message: textOf(step.data.mensajeRespuesta),
    }),
    {baseUrl: AppConfig.endpoints.securityBase},
  )
