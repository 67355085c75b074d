/*
 * Shows the page on which a new PIN is typed twice, and returns its result as a promise.
 * `PinCreationFlow` holds the digits, the step and the error, and `PinPad` draws them and sends
 * the keys back. A PIN and a cancellation both end the page through `onAnswer`.
 */
import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {PinIconKey} from '@/design/controls/PinKey'
import {PinCreationFlow, type PinCreation} from './PinCreationFlow'
import {PinPad} from './PinPad'
import {showPage} from './stage'

/** Returns the new PIN once it has been typed twice, or `undefined` when the user has cancelled. */
export async function runPinCreation(creation: PinCreation, error = '', show = showPage): Promise<string | undefined> {
  creation.onMoment?.('create')
  const pin = await show<string>(answer => <PinCreationPage creation={creation} error={error} onAnswer={answer} />)
  // A finished PIN has 4 or 6 digits and is never empty, so a falsy value means that the user has
  // cancelled.
  creation.onMoment?.(pin ? 'equal' : 'cancel')
  return pin
}

type PinCreationPageProps = {creation: PinCreation; error: string; onAnswer: (pin?: string) => void}

const PinCreationPage = observer(function PinCreationPage({creation, error, onAnswer}: PinCreationPageProps) {
  // The flow takes `creation` and `error` once, when the page mounts; later values of these props
  // don't reach it.
  const [flow] = useState(() => new PinCreationFlow(creation, error, onAnswer))
  const {title, subtitle, icon, hints} = flow.page
  return (
    <PinPad
      icon={icon}
      title={title}
      subtitle={subtitle}
      entered={flow.entered}
      pinLength={creation.pinLength}
      hints={hints}
      errorText={flow.errorText}
      onKey={flow.onKey}
      onCancel={() => onAnswer()}
      onForgotten={creation.hasIdleKeys ? null : undefined}
      leftKey={
        creation.hasIdleKeys && <PinIconKey label="Usar huella o rostro" asset="lib/assets/svg/fingerprint_icon.svg" />
      }
    />
  )
})
