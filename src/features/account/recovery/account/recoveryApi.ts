import {paths} from '../../../../network/endpoints'
import {accountCall, refused, textOf, tokenOf, type AccountAnswer} from '../../accountCall'

const refusal = ({code, data}: AccountAnswer) =>
  refused({code, title: '¡Ups! Hay un problema', message: textOf(data.userMessage)})

/** Without an address, the code goes to the one that the account has. */
export const requestRecoveryStart = (mail: string) =>
  accountCall(paths.recoveryStart, mail ? {cambiaMail: true, mail} : {cambiaMail: false}, answer =>
    answer.code === 1 ? {accessToken: tokenOf(answer)} : refusal(answer),
  )

export const requestEmailCodeValidation = (codigo: string) =>
  accountCall(paths.recoveryMail, {codigo}, answer => {
    if (answer.code !== 1) return refusal(answer)
    const {mail, flagAutenticar} = answer.data
    return {accessToken: tokenOf(answer), mail: textOf(mail), authenticateOnly: !!flagAutenticar}
  })

export const requestVerificationSession = () =>
  accountCall(paths.recoveryIdentitySession, {}, answer =>
    answer.code === 1 || answer.code === 2
      ? {
          accessToken: tokenOf(answer),
          sdkToken: textOf(answer.data.jumioSdkToken),
          kind: answer.code === 1 ? ('verification' as const) : ('authentication' as const),
        }
      : refusal(answer),
  )

/** Asked again and again behind the waiting screen, so it says nothing to the person itself. */
export const requestVerificationStatus = () =>
  accountCall(
    paths.recoveryVerification,
    {},
    ({code, data}) => {
      const [title, message] = [textOf(data.tituloRespuesta), textOf(data.mensajeRespuesta)]
      return code === 1 || code === 2 ? {result: code, message} : refused({code, title, message})
    },
    {showLoader: false, checkStatus: false},
  )
