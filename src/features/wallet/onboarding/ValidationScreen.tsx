/*
 * Renders the state of the identity check that `accountOpening()` holds, with one page for each
 * `validation.kind`. The screen is an observer, so a new verdict swaps the page in place, without
 * navigation. While the check runs it shows either rotating messages or the progress page of the
 * shorter registration. After that, the buttons of the page decide where the user goes: on to the
 * PIN, into another try, or out of the service.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Motion} from '@/design/motion/Motion'
import {closeService} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText, kitNavy, kitNavyText, kitSurfaceBlue, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PicturePage} from '@/design/PicturePage'
import {Screen} from '@/design/Screen'
import {subtitleTextStyle, titleTextStyle24} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {notVerified, stillValidating} from '@/features/pin'
import {useIdentityCheckEnd} from '../useIdentityCheckEnd'
import {accountOpening} from './AccountOpening'
import {ProgressScreen} from './shortWay'
import {openPinIntro} from './stepScreens'
import {retryValidation} from './validateIdentity'

const leave = closeService

/** Progress and result of the identity check. There is no way back: the wallet has the pictures. */
export const ValidationScreen = observer(function ValidationScreen() {
  const {validation, purpose, isShort} = accountOpening()
  // The hook runs before the switch because React needs the same hooks in the same order on every
  // render, whichever kind is shown.
  const retry = useBusyGuard(retryValidation)
  // Without a style the button keeps its default look, for pages where it stands alone. It is
  // passed `outlined` when a retry button follows it.
  const home = (style?: OrvelButtonStyle) => (
    <OrvelButton label="Volver al inicio" wide style={style} onPressed={leave} />
  )
  const retryOrLeave = (
    <>
      {home(OrvelButtonStyle.outlined)}
      <OrvelButton label="Reintentar" wide onPressed={retry} />
    </>
  )
  switch (validation.kind) {
    case 'running':
      if (isShort) return <ProgressScreen isWaiting />
      // Purposes other than 'account' see only `wait`, because the slice relies on it being the
      // first entry. The slice is a new array on each render and so restarts the timer in
      // ValidatingPage, which changes nothing on screen: with one message the index stays at (0 +
      // 1) % 1 = 0.
      return <ValidatingPage messages={purpose === 'account' ? messages : messages.slice(0, 1)} />
    case 'passed':
      // ProgressScreen reads the same `validation`, so on 'passed' it counts two finished steps
      // and its button leads to the PIN.
      if (isShort) return <ProgressScreen />
      return (
        <PicturePage
          stays
          picture="state_success.svg"
          title="Validamos correctamente tu información"
          bottom={<OrvelButton label="Continuar" wide onPressed={openPinIntro} />}
        />
      )
    case 'overdue':
      return <OverduePage />
    case 'refused':
      // `canRetry` decides two things together: whether the retry button exists, and whether the
      // home button steps back to the outlined style. Code '004' gives true and two buttons; '002'
      // gives false and a single default one.
      return (
        <PicturePage
          stays
          picture="state_rejected.svg"
          title={validation.title}
          text={validation.message}
          bottom={
            <>
              {home(validation.canRetry ? OrvelButtonStyle.outlined : undefined)}
              {validation.canRetry && <OrvelButton label="Reintentar validación" wide onPressed={retry} />}
            </>
          }
        />
      )
    case 'failed':
      return (
        <PicturePage
          stays
          fill={kitNavy}
          picture="icon_cancel.svg"
          pictureSize={96}
          pictureColor={kitWhite}
          title="Tuvimos un problema"
          text="No pudimos crear tu cuenta Orvel Pay, por favor intenta nuevamente."
          bottom={retryOrLeave}
        />
      )
    case 'unrecognised':
      return (
        <PicturePage
          stays
          picture="state_rejected.svg"
          title={'No pudimos validar \ntu identidad'}
          text="No fue posible reconocer tu cédula debido a problemas con la cámara o a la iluminación. Por favor, inténtalo denuevo."
          bottom={retryOrLeave}
        />
      )
    // No retry is offered here, so leaving is the only button.
    case 'unverified':
      return (
        <PicturePage
          stays
          picture="state_rejected.svg"
          title={notVerified.title}
          text={notVerified.message}
          bottom={home()}
        />
      )
  }
})

/**
 * This is a component of its own so that its hook runs only while the overdue page is mounted.
 * Called inside the switch, the hook would come and go between renders, which React forbids.
 */
function OverduePage() {
  useIdentityCheckEnd('/orvelpay/inscripcion/validacion', leave)
  return <PicturePage stays {...stillValidating} bottom={<OrvelButton label="Salir" wide onPressed={leave} />} />
}

/**
 * Serves as the opening message and also as the fallback when an index has no message.
 */
const wait = {
  title: 'Espera un momento, estamos validando tu información',
  subtitle: 'Tu cuenta estará lista en unos segundos',
  picture: 'first',
}

/**
 * `picture` is the middle of a file name: 'second' becomes "onboarding_loading_second_page.svg".
 */
const didYouKnow = (title: string, picture: string) => ({title, subtitle: '¿Sabías que Orvel Pay?', picture})

/**
 * `wait` comes back at index 3, so the request for patience returns after every two facts. Six
 * entries at four seconds each make a round of 24 seconds.
 */
const messages = [
  wait,
  didYouKnow('Tiene una tarjeta para usar en supermercados, farmacias y más', 'second'),
  didYouKnow('Es una cuenta sin costos de mantención y segura', 'third'),
  wait,
  didYouKnow('Acumula más puntos Brio para canjearlos por productos', 'fourth'),
  didYouKnow('Tiene atención 24/7 para responder todas su consultas', 'fifth'),
]

function ValidatingPage({messages: shown}: {messages: typeof messages}) {
  const [index, setIndex] = useState(0)
  useEffect(() => {
    // The updater form reads the latest index, so the interval need not be rebuilt on each tick.
    // After the last of six messages, (5 + 1) % 6 leads back to 0.
    const timer = setInterval(() => setIndex(current => (current + 1) % shown.length), 4000)
    return () => clearInterval(timer)
  }, [shown])
  // The index survives a change of `shown`. If it was 4 and the new list has one entry, `wait`
  // fills in until the next tick brings it back to 0.
  const {title, subtitle, picture} = shown[index] ?? wait
  // Back is a no-op because the check goes on meanwhile. The key gives Motion a new identity for
  // each index, so React mounts it again and the fade starts over with every message.
  return (
    <Screen hasBack={false} onBack={() => {}} background={kitSurfaceBlue} contentStyle={styles.page}>
      <Motion key={index} frames={[{opacity: 0}, {opacity: 1}]} ms={200}>
        <View role="status" style={styles.message}>
          <Picture name={`onboarding_loading_${picture}_page.svg`} width={200} height={200} />
          <Text style={[subtitleTextStyle({color: kitGreyText}), styles.text]}>{subtitle}</Text>
          <Text style={[titleTextStyle24(kitNavyText), styles.text]}>{title}</Text>
        </View>
      </Motion>
    </Screen>
  )
}

const styles = StyleSheet.create({
  page: {justifyContent: 'center'},
  message: {alignItems: 'center', rowGap: 16},
  text: {textAlign: 'center'},
})
