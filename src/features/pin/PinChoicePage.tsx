/*
 * Runs the choice of a new PIN as a page that can be awaited. `choosePin` shows the page and waits
 * for `onAnswer`; `PinChoice` receives the keys and that same callback, and `PinPad` draws its
 * state.
 */
import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {PinIconKey} from '../../design/PinKey'
import {PinChoice, type PinFlow} from './PinChoice'
import {PinPad} from './PinPad'
import {showPage} from './stage'

/** The new PIN once it has been typed twice; nothing when the person has cancelled. */
export async function choosePin(flow: PinFlow, error = '', show = showPage): Promise<string | undefined> {
  // Reported before the page is shown, while 'equal' or 'cancel' follows only after its answer.
  flow.onMoment?.('create')
  const pin = await show<string>(answer => <PinChoicePage flow={flow} error={error} onAnswer={answer} />)
  flow.onMoment?.(pin ? 'equal' : 'cancel')
  return pin
}

type PinChoicePageProps = {flow: PinFlow; error: string; onAnswer: (pin?: string) => void}

const PinChoicePage = observer(function PinChoicePage({flow, error, onAnswer}: PinChoicePageProps) {
  // One choice per page: a new one at each redraw would drop the digits typed so far.
  const [choice] = useState(() => new PinChoice(flow, error, onAnswer))
  const {title, subtitle, icon, hints} = choice.page
  // Cancelling answers without a PIN, which `choosePin` reports as 'cancel'.
  return (
    <PinPad
      icon={icon}
      title={title}
      subtitle={subtitle}
      entered={choice.entered}
      pinLength={flow.pinLength}
      hints={hints}
      errorText={choice.errorText}
      onKey={choice.onKey}
      onCancel={() => onAnswer()}
      onForgotten={flow.hasIdleKeys ? null : undefined}
      leftKey={
        flow.hasIdleKeys && <PinIconKey label="Usar huella o rostro" asset="lib/assets/svg/fingerprint_icon.svg" />
      }
    />
  )
})
