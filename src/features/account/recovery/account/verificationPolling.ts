import {showUnexpectedError} from '@/design/dialogs'
import {replaceRoute} from '@/design/navigation'
import {poll} from '@/network/poll'
import {log} from '@/platform/log'
import {isSignedOutOrCancelled, type Unmade} from '@/network/change'
import {codeOf} from '@/network/operation'
import {abandonAccountRecovery, accountRecovery, type FailedVerdict} from './AccountRecoveryController'
import {requestVerificationStatus} from './recoveryApi'
import {logIdentityVerdict, logRecoveryView} from './recoveryEvents'

const pause = 3000
const maxFailures = 10

/** Requests the verdict until there is one, without a time limit, or until the user leaves. */
export function pollVerificationStatus() {
  const recovery = accountRecovery()
  recovery.stopVerificationPolling()
  let failures = 0
  const polling = poll(
    async () => {
      const answer = await requestVerificationStatus()
      // The response may arrive after the user has left.
      if (recovery.polling !== polling) return 'done'
      if (answer.kind !== 'answer') {
        if (isSignedOutOrCancelled(answer)) return 'done'
        if (failures++ < maxFailures) return 'again'
        void giveUp(answer)
        return 'done'
      }
      const {code, title, message} = answer.data
      if (code === 1 || code === 2) {
        recovery.accept(code)
        logIdentityVerdict('OK', message)
        logRecoveryView('verified')
        replaceRoute('/recuperar-cuenta/validada')
        return 'done'
      }
      if (!isFailedVerdict(code)) return 'again'
      recovery.fail(code, {title, message})
      logRecoveryView('failed')
      replaceRoute('/recuperar-cuenta/no-validada')
      return 'done'
    },
    {every: pause},
  )
  recovery.polling = polling
}

const isFailedVerdict = (code: number): code is FailedVerdict => [3, 4, 5, 7].includes(code)

async function giveUp(answer: Unmade) {
  logIdentityVerdict('NOK', '')
  log.debug(`[pollVerificationStatus] failed with ${codeOf(answer)}`)
  await showUnexpectedError({primaryLabel: 'Finalizar'})
  await abandonAccountRecovery()
}

export function openVerificationWaitScreen() {
  logRecoveryView('waiting')
  replaceRoute('/recuperar-cuenta/espera')
}
