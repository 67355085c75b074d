import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {PinIconKey} from '@/design/controls/PinKey'
import {ask, type Question} from '@/design/questions'
import {PinPad} from './PinPad'
import {PinPageController, type PinResult} from './PinPageController'

/** The open PIN pages with their results. */
const requests = new Map<Question<PinResult>, Promise<PinResult>>()

/**
 * Calls share the open PIN page and its result. A page that lies under others is not shared, because its PIN authorises
 * something that the user does not see.
 */
export function openPinPage(title: string): Promise<PinResult> {
  for (const [question, result] of requests) if (!question.isCovered()) return result
  const question = ask<PinResult>(answer => <PinPage title={title} onAnswer={answer} />, 'bottomPage')
  const result = question.answered.then((given): PinResult => {
    requests.delete(question)
    return given ?? {pinStatus: 'cancel', pin: ''}
  })
  requests.set(question, result)
  return result
}

type PinPageProps = {title: string; onAnswer: (result: PinResult) => void}

const PinPage = observer(function PinPage({title, onAnswer}: PinPageProps) {
  const [controller] = useState(() => new PinPageController(onAnswer))
  useEffect(() => {
    void controller.open()
    return controller.leave
  }, [controller])
  return (
    <PinPad
      icon="lib/assets/svg/lock_icon.svg"
      title={title}
      entered={controller.entered}
      pinLength={controller.pinLength}
      hints={controller.hints}
      errorText={controller.errorText}
      attemptsLeft={controller.attemptsLeft}
      isChecking={controller.isChecking}
      onKey={controller.onKey}
      onCancel={controller.cancel}
      onForgotten={controller.recover}
      leftKey={
        controller.hasBiometrics && (
          <PinIconKey
            label="Usar huella o rostro"
            asset="lib/assets/svg/fingerprint_icon.svg"
            strength="light"
            onPress={controller.unlockByBiometrics}
          />
        )
      }
    />
  )
})
