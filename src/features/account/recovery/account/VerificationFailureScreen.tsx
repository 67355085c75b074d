/*
 * Turns the failure stored in the recovery controller into a page with one main action and, for
 * some verdicts, a second button to finish. The verdict's code picks a row of `ways`, and that row
 * settles the label, the action and the colours, so the page itself needs no branch for each code.
 */
import {observer} from 'mobx-react-lite'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitBlue} from '@/design/palette'
import {PicturePage} from '@/design/PicturePage'
import {useBusyGuard} from '@/design/useBusyGuard'
import {callSupport} from '@/network/support'
import {abandonAccountRecovery, accountRecovery, type FailedVerdict} from './AccountRecoveryController'
import {logRecoveryClick} from './recoveryEvents'
import {startIdentityVerification} from './startIdentityVerification'

/**
 * `canFinish` adds a "Finalizar" button above the main one. `dark` puts the page on blue and gives
 * the main button the outlined style.
 */
type Way = {label: string; go: () => unknown; canFinish?: boolean; dark?: boolean}

const finish = () => {
  logRecoveryClick('finalizarValidacionIncorrecta')
  return abandonAccountRecovery()
}
const retry = () => {
  logRecoveryClick('reintentarValidacionIncorrecta')
  return startIdentityVerification()
}
const call = () => {
  logRecoveryClick('llamarAhoraValidacionIncorrecta')
  return callSupport()
}

/**
 * Verdict 4 shows "Finalizar" and "Reintentar", while 7 shows "Reintentar" alone on blue. Verdict
 * 3 needs no `canFinish`, as its main button already finishes. The `Record` type makes a new
 * verdict a type error until it has a row here.
 */
const ways: Record<FailedVerdict, Way> = {
  3: {label: 'Finalizar', go: finish},
  4: {label: 'Reintentar', go: retry, canFinish: true},
  5: {label: 'Llamar ahora', go: call, canFinish: true},
  7: {label: 'Reintentar', go: retry, dark: true},
}

/** Shows why the identity check has failed. The code of the verdict decides what the user can do next. */
export const VerificationFailureScreen = observer(function VerificationFailureScreen() {
  // Until `fail` has been called, the controller holds code 3 with empty texts, so the page shows
  // the general title and "Finalizar".
  const {code, title, message} = accountRecovery().failure
  const {label, go, canFinish = false, dark = false} = ways[code]
  const goOn = useBusyGuard(go)
  const style = OrvelButtonStyle.outlined
  return (
    <PicturePage
      stays
      fill={dark ? kitBlue : undefined}
      picture={dark ? 'icon_close_circle.svg' : 'icon_error_recover_account.svg'}
      title={title || 'No pudimos validar tu identidad'}
      text={message}
      bottom={
        <>
          {canFinish && <OrvelButton label="Finalizar" wide style={style} onPressed={finish} />}
          <OrvelButton label={label} wide style={dark ? style : undefined} onPressed={goOn} />
        </>
      }
    />
  )
})
