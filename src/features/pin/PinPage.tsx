import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {PinIconKey} from '@/design/controls/PinKey'
import {ask} from '@/design/questions'
import {PinPad} from './PinPad'
import {PinPageController, type PinResult} from './PinPageController'

let request: Promise<PinResult> | undefined

/** Opens one page at a time: calls during an open request share its result. */
export function openPinPage(title: string): Promise<PinResult> {
  request ??= ask<PinResult>(answer => <PinPage title={title} onAnswer={answer} />, 'bottomPage').answered.then(
    result => {
      request = undefined
      return result ?? {pinStatus: 'cancel', pin: ''}
    },
  )
  return request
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
