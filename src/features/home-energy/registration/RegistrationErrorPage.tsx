/*
 * Shows why a registration was refused and turns the user's choice into the next step for the
 * caller. `explainRefusal` opens the page and waits; the page answers through `onAnswer`. The
 * refusal decides the texts, the buttons and what analytics gets, and without an `event` nothing
 * is logged.
 */
import {useEffect} from 'react'
import {Text} from 'react-native'
import {ButtonPair} from '@/design/ButtonPair'
import {PicturePage} from '@/design/PicturePage'
import {ask} from '@/design/questions'
import {textSize} from '@/design/paint'
import {accentTextStyle} from '@/design/text'
import {callSupport} from '@/network/support'
import {AmplitudService} from '@/platform/analytics'
import type {RegistrationRefusal} from './registrationRefusals'

/**
 * Calling support is no answer: it happens on this page, which then keeps waiting for another
 * choice.
 */
type Next = Exclude<RegistrationRefusal['next'], 'call'>

/** Shows the error page and returns the user's choice. */
export function explainRefusal(refusal: RegistrationRefusal): Promise<Next | undefined> {
  return ask<Next>(answer => <RegistrationErrorPage refusal={refusal} onAnswer={answer} />, 'page').answered
}

type RegistrationErrorPageProps = {refusal: RegistrationRefusal; onAnswer: (next?: Next) => void}

function RegistrationErrorPage({refusal, onAnswer}: RegistrationErrorPageProps) {
  const {title, message, icon, button, next, buttonName, event, endsTries, hasHomeButton, phone} = refusal
  const report = (nombre_cta: string) => event && AmplitudService.logEvent(event, {nombre_cta})
  // Reports the end of the attempts when the page opens, before any button is pressed.
  useEffect(() => {
    if (endsTries && event) AmplitudService.logEvent(event, {nombre_cta: button})
  }, [endsTries, event, button])
  const goHome = () => {
    void report('Ir al Home')
    onAnswer('home')
  }
  const act = () => {
    // Comes before the report of `buttonName`, so that going home is logged once, as "Ir al Home",
    // whichever button was pressed.
    if (next === 'home') return goHome()
    if (buttonName) void report(buttonName)
    return next === 'call' ? callSupport() : onAnswer(next)
  }
  return (
    <PicturePage
      picture={`lib/assets/svg/${icon}`}
      pictureSize={72}
      title={title}
      text={
        <>
          {message}
          {!!phone && <Text style={[accentTextStyle(), {lineHeight: textSize(32)}]}>{`\n${phone}`}</Text>}
        </>
      }
      bottom={<ButtonPair main={button} onMain={act} other={hasHomeButton && 'Ir al home'} onOther={goHome} />}
    />
  )
}
