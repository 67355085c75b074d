import {replaceRoute} from '@/design/navigation'
import {tellUnknown} from '@/network/change'
import {AmplitudService} from '@/platform/analytics'
import {codeUnchecked, refusalTitle, renewToken, saysNo, tellRefusal} from '../../accountStep'
import {accountRecovery} from './AccountRecoveryController'
import {requestEmailCodeValidation} from './recoveryApi'
import {logCodeTyped, logRecoveryClick, logRecoveryView, recoveryErrorEvents} from './recoveryEvents'
import {showRecoveryMessage} from './recoveryMessage'
import {startAccountRecovery} from './startAccountRecovery'

const logVerdict = (respuesta_validacion_correo: string) =>
  AmplitudService.logEvent('respuestaValidacionCorreo', {respuesta_validacion_correo})

const blocked = '3'
const expired = '4'
const wrong = '5'

export async function submitRecoveryEmailCode(typed: string) {
  logCodeTyped()
  const answer = await requestEmailCodeValidation(typed)
  if (answer.kind === 'answer') {
    const {accessToken, mail, authenticateOnly} = answer.data
    await renewToken(accessToken)
    accountRecovery().acceptMail(mail, authenticateOnly)
    logVerdict('OK')
    logRecoveryView('mailValidated')
    return replaceRoute('/recuperar-cuenta/correo-validado')
  }
  if (answer.kind === 'lost') return tellUnknown(answer, codeUnchecked)
  if (!saysNo(answer)) return tellRefusal(answer)
  const {code, message} = answer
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
    title: refusalTitle,
    message,
    primaryLabel: code === expired ? 'Reenviar código' : 'Reintentar',
    showClose: true,
    onPrimary() {
      if (code === expired) void startAccountRecovery()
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
