import {replaceRoute} from '../../../../design/navigation'
import {AmplitudService} from '../../../../platform/analytics'
import {log} from '../../../../platform/log'
import {renewToken} from '../../accountCall'
import {accountRecovery} from './AccountRecoveryController'
import {requestEmailCodeValidation} from './recoveryApi'
import {logCodeTyped, logRecoveryClick, logRecoveryView, recoveryErrorEvents} from './recoveryEvents'
import {showRecoveryMessage} from './recoveryMessage'
import {resendRecoveryCode} from './startAccountRecovery'

const logVerdict = (respuesta_validacion_correo: string) =>
  void AmplitudService.logEvent('respuestaValidacionCorreo', {respuesta_validacion_correo})

const blocked = 3
const expired = 4
const wrong = 5

export async function submitRecoveryEmailCode(typed: string) {
  logCodeTyped()
  const {data, error} = await requestEmailCodeValidation(typed)
  if (data) {
    await renewToken(data.accessToken)
    accountRecovery().acceptMail(data.mail, data.authenticateOnly)
    logVerdict('OK')
    logRecoveryView('mailValidated')
    return replaceRoute('/recuperar-cuenta/correo-validado')
  }
  const {statusCode, code, title, message} = error
  if (statusCode) return log.debug(`[submitRecoveryEmailCode] failed with ${statusCode}`)
  logVerdict(message)
  if (code === blocked) {
    logRecoveryView('blocked')
    return replaceRoute('/recuperar-cuenta/bloqueada')
  }
  const events = recoveryErrorEvents(
    code === expired ? 'codigoCaducado' : code === wrong ? 'codigoIncorrecto' : 'maximoIntentos',
  )
  events.shown()
  await showRecoveryMessage({
    title,
    message,
    primaryLabel: code === expired ? 'Reenviar código' : 'Reintentar',
    showClose: true,
    onPrimary() {
      if (code === expired) void resendRecoveryCode()
      events.pressed()
    },
  })
}

export function continueAfterEmailValidated() {
  logRecoveryClick('continuar_correoValidado')
  const scan = accountRecovery().authenticateOnly ? 'face' : 'document'
  logRecoveryView(scan)
  replaceRoute(scan === 'face' ? '/recuperar-cuenta/rostro' : '/recuperar-cuenta/cedula')
}
