import {showUnexpectedError} from '../../../../design/dialogs'
import {replaceRoute} from '../../../../design/navigation'
import {poll} from '../../../../network/poll'
import {log} from '../../../../platform/log'
import type {AccountCallError} from '../../accountCall'
import {abandonAccountRecovery, accountRecovery, type FailedVerdict} from './AccountRecoveryController'
import {requestVerificationStatus} from './recoveryApi'
import {logIdentityVerdict, logRecoveryView} from './recoveryEvents'

const pause = 3000
const mostFailures = 10

/** Asks for the verdict until there is one, however long that takes, or until the person leaves. */
export function pollVerificationStatus() {
  const recovery = accountRecovery()
  recovery.stopVerificationPolling()
  let failures = 0
  const polling = poll(
    async () => {
      const {data, error} = await requestVerificationStatus()
      // The answer may come after the person has left.
      if (recovery.polling !== polling) return 'done'
      if (data) {
        recovery.accept(data.result)
        logIdentityVerdict('OK', data.message)
        logRecoveryView('verified')
        replaceRoute('/recuperar-cuenta/validada')
        return 'done'
      }
      if (error.statusCode) {
        if (error.statusCode === '401' || error.statusCode === '403') return 'done'
        if (failures++ < mostFailures) return 'again'
        void giveUp(error)
        return 'done'
      }
      if (!isFailedVerdict(error.code)) return 'again'
      recovery.fail(error.code, error)
      logRecoveryView('failed')
      replaceRoute('/recuperar-cuenta/no-validada')
      return 'done'
    },
    {every: pause},
  )
  recovery.polling = polling
}

const isFailedVerdict = (code: number): code is FailedVerdict => [3, 4, 5, 7].includes(code)

async function giveUp({statusCode, message}: AccountCallError) {
  logIdentityVerdict('NOK', message)
  log.debug(`[pollVerificationStatus] failed with ${statusCode}`)
  await showUnexpectedError({primaryLabel: 'Finalizar'})
  await abandonAccountRecovery()
}

export function openVerificationWaitScreen() {
  logRecoveryView('waiting')
  replaceRoute('/recuperar-cuenta/espera')
}
