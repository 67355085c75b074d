import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {PinIconKey} from '../../design/PinKey'
import {ask} from '../../design/questions'
import {PinChoice, type PinFlow} from './PinChoice'
import {PinPad} from './PinPad'

/** The new PIN once it has been typed twice; nothing when the person has cancelled. */
export async function choosePin(flow: PinFlow, error = ''): Promise<string | undefined> {
  flow.onMoment?.('create')
  const page = ask<string>(answer => <PinChoicePage flow={flow} error={error} onAnswer={answer} />, 'page')
  const pin = await page.answered
  flow.onMoment?.(pin ? 'equal' : 'cancel')
  return pin
}

type PinChoicePageProps = {flow: PinFlow; error: string; onAnswer: (pin?: string) => void}

const PinChoicePage = observer(function PinChoicePage({flow, error, onAnswer}: PinChoicePageProps) {
  const [choice] = useState(() => new PinChoice(flow, error, onAnswer))
  const {title, subtitle, icon, hints} = choice.page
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
