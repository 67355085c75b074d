/*
 * Shows how the creation of a new digital card is going and offers a way on from each outcome. All
 * state comes from the shared `cardActivation()` store: its requests and polling change `status`
 * and `takesLonger`, and the observers here render again. While the card is being prepared, safety
 * tips take turns; a refused or lost request gets a message and a retry. Once the card is ready,
 * the page of the finished card takes the place of the whole screen and leads on to the card
 * itself.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {InlineLink} from '@/design/controls/InlineLink'
import {Motion} from '@/design/motion/Motion'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {OrvelLoader} from '@/design/OrvelLoader'
import {kitGreyText, kitToastNavy, kitWhite} from '@/design/palette'
import {useContentName} from '@/design/pageContent'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, bodyTextStyle16} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {AppConfig} from '@/network/endpoints'
import {callSupport} from '@/network/support'
import {firebaseGenericTag} from '@/platform/analytics'
import {returnToWalletHome, wallet} from '../../WalletStore'
import {logCardButton} from '../cardEvents'
import {openCardLink, openCardPage} from '../entries'
import {CardReadyPage} from '../CardReadyPage'
import {Protection} from '../parts'
import {cardActivation} from './CardActivation'

/** Progress of the new digital card. The page has no way back to the request. */
export const DigitalCardActivationScreen = observer(function DigitalCardActivationScreen() {
  // Reading both values during the render subscribes the screen to them, so it must stay inside
  // the observer.
  const {status, takesLonger} = cardActivation()
  useContentName(status)
  // The method can be passed without its object because the store is made with `autoBind`. It asks
  // again for a card whose ID is known, and otherwise repeats the request for one.
  const retry = useBusyGuard(cardActivation().retry)
  // This return has to stay below the hooks above, or their number would change between renders
  // when the card becomes ready.
  if (status === 'ready') return <ReadyView />
  // `takesLonger` leaves the status at 'preparing'. After 30 tries, 2000 ms apart, so about a
  // minute, the notice and "Salir" appear and going back works, while "Continuar" stays disabled.
  const isWaiting = status === 'preparing'
  return (
    <Screen
      hasBack={false}
      onBack={isWaiting && !takesLonger ? () => {} : leave}
      contentStyle={styles.content}
      bottom={
        <View style={styles.buttons}>
          {(!isWaiting || takesLonger) && (
            <OrvelButton label="Salir" wide style={OrvelButtonStyle.outlined} onPressed={leave} />
          )}
          <OrvelButton label={isWaiting ? 'Continuar' : 'Reintentar'} wide onPressed={isWaiting ? null : retry} />
          <Protection />
        </View>
      }
    >
      {takesLonger && (
        <View role="alert" style={styles.notice}>
          <Picture name="lib/assets/svg/alert_triangle.svg" width={24} height={24} />
          <Text style={[bodyTextStyle14(kitWhite), styles.stretch]}>
            La activación de tu tarjeta está tomando más tiempo del habitual
          </Text>
        </View>
      )}
      <View style={styles.middle}>
        {status === 'preparing' && <Waiting />}
        {status === 'refused' && <Refused />}
        {status === 'lost' && (
          <>
            <Picture name="time_quarter.svg" width={96} height={96} />
            <Message text="No pudimos saber si tu tarjeta ya está lista, vuelve a intentarlo." />
          </>
        )}
      </View>
    </Screen>
  )
})

/**
 * Also handles going back, which is therefore logged as a press of "Salir".
 */
function leave() {
  logCardButton('oPayTarDigCre_boton_validacionActivacionSalir')
  returnToWalletHome()
}

const Message = ({text}: {text: string}) => (
  <Heading size={24} style={styles.text}>
    {text}
  </Heading>
)

/**
 * The list may grow or shrink, but must not become empty: the index is taken modulo its length.
 */
const tips = [
  'No compartas los datos de tu tarjeta con nadie.',
  'No guardes capturas de pantalla de tu tarjeta.',
  'Compra en comercios confiables y conocidos.',
]

function Waiting() {
  const [index, setIndex] = useState(0)
  useEffect(() => {
    // The updater receives the current index. Reading `index` here would give 0 at every tick,
    // since the effect runs only once. With three tips the order is 0, 1, 2, 0.
    const timer = setInterval(() => setIndex(current => (current + 1) % tips.length), 4000)
    return () => clearInterval(timer)
  }, [])
  // The changing key mounts a new `Motion` for each tip, which makes the fade start again.
  return (
    <>
      <OrvelLoader size={70} />
      <Motion key={index} frames={[{opacity: 0}, {opacity: 1}]} ms={200}>
        <Message text={tips[index]!} />
      </Motion>
    </>
  )
}

/**
 * Also appears when no request was sent because the version of the terms was unknown.
 */
const Refused = () => (
  <>
    <Picture name="state_rejected.svg" width={96} height={96} />
    <Message text="No fue posible crear tu tarjeta, vuelve a intentarlo." />
    <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>
      {'Si no puedes activar tu tarjeta llámanos al '}
      <InlineLink text={AppConfig.supportPhone.shown} onPress={callSupport} />
    </Text>
  </>
)

/**
 * A component of its own, so that its hooks run only once the card is ready. The introduction
 * falls back to the store's default texts when none could be fetched.
 */
const ReadyView = observer(function ReadyView() {
  const {introduction, card} = cardActivation()
  const goOn = useBusyGuard(() => {
    const componenteUi_nombre = 'oPayTarDigCre_boton_validacionActivacionContinuar'
    logCardButton(componenteUi_nombre)
    firebaseGenericTag('tarjetaDigital_creada', {componenteUi_nombre, funnel_nombre: 'oPayTarDigCre', id: 56})
    // The card's page replaces this one, unless it is open already; then `openCardPage` returns to
    // it.
    return openCardPage('D', card, {replaces: true})
  })
  return (
    <CardReadyPage
      introduction={introduction}
      instead="digital_card_onboarding_first.svg"
      onDiscounts={() => openCardLink(wallet().personalAccount?.banners.urlDescuento ?? '', 'Descuentos')}
      onContinue={goOn}
    />
  )
})

const styles = StyleSheet.create({
  content: {flexGrow: 1},
  middle: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', rowGap: 32},
  text: {textAlign: 'center'},
  buttons: {rowGap: 16},
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    padding: 14,
    borderRadius: 12,
    backgroundColor: kitToastNavy,
  },
  stretch: {flex: 1},
})
