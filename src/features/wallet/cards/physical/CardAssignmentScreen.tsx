/*
 * Shows the linking of a physical card, one page for each kind of `step` in the shared
 * `cardAssignment()`. The terms page starts `assign`, which moves the store to waiting or to a
 * refusal, and this screen follows without navigating. When the card is ready, the store itself
 * replaces the page with the choice of the PIN. A refusal picks its page by error code, with a
 * general one for codes that have none of their own.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {InlineLink} from '@/design/controls/InlineLink'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText} from '@/design/palette'
import {useContentName} from '@/design/pageContent'
import {Picture} from '@/design/Picture'
import {PicturePage} from '@/design/PicturePage'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, bodyTextStyle16} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {AppConfig} from '@/network/endpoints'
import {callSupport} from '@/network/support'
import {capitalise} from '@/values/words'
import {NumberedStepRow} from '../../NumberedStepRow'
import {openDocument} from '../../terms/openDocument'
import {returnToWalletHome, wallet} from '../../WalletStore'
import {logCardButton} from '../cardEvents'
import {openCardPage} from '../entries'
import {findCard} from '../ownCards'
import {cardAssignment} from './CardAssignment'
import {CardWaitPage} from './CardWaitPage'

/** The steps from a scanned card to one that can be used. */
export const CardAssignmentScreen = observer(function CardAssignmentScreen() {
  // Reading `step` inside the observer is what redraws the page when a request or the poll changes
  // it.
  const {step} = cardAssignment()
  useContentName(step.kind)
  switch (step.kind) {
    case 'terms':
      return <PhysicalCardTerms />
    case 'waiting':
      // A newly linked card starts with the button disabled, and the 21st poll enables it at the
      // latest. A resumed card can be left from the start.
      return <CardWaitPage home={step.canLeave ? 'open' : 'closed'} />
    case 'refused':
      return <AssignmentError {...step} />
  }
})

function PhysicalCardTerms() {
  // `assign` can be taken off the store and passed on, because the store binds its methods.
  const {isNewAccount, assign} = cardAssignment()
  // If the outcome of the request is unknown, the step stays at the terms, and the same button
  // sends the same code again.
  const start = useBusyGuard(assign)
  const terms = wallet().home?.configuracion.terminosCondicionesTarjetaFisica
  return (
    <Screen
      hasCross
      onBack={returnToWalletHome}
      bottom={
        <View style={styles.buttons}>
          <Text style={[bodyTextStyle14(kitGreyText), styles.text]}>
            {'Al continuar estarás aceptando nuestros '}
            <InlineLink text="términos y condiciones" onPress={() => openDocument(terms?.url)} />
          </Text>
          <OrvelButton label={isNewAccount ? 'Crear clave' : 'Comenzar'} wide onPressed={start} />
        </View>
      }
      contentStyle={styles.content}
    >
      <Picture name="physical_card_password_onboarding.svg" width={220} height={176} />
      <Heading size={24} style={styles.text}>
        {isNewAccount ? 'Tu cuenta ya está activa' : 'Crea una clave para tu tarjeta física 🔒'}
      </Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>
        {isNewAccount
          ? 'Crea la clave de tu tarjeta Física para tus pagos presenciales'
          : 'Autoriza pagos presenciales de forma segura '}
      </Text>
    </Screen>
  )
}

/** Tells why the card can't be used, and what the user can do. */
function AssignmentError({errorCode, reason}: {errorCode: number; reason: string}) {
  const phone = AppConfig.supportPhone.shown
  // The way home comes first and the card's page is opened after it. If no physical card is found,
  // the user simply stays at the wallet's home.
  const openCard = useBusyGuard(async () => {
    const card = findCard('F')
    returnToWalletHome()
    if (card) await openCardPage('F', card)
  })
  // One tap can be logged under several control names: the page for code 2 logs two events, the
  // general page one. The call itself is made once.
  const call = (...controls: string[]) => {
    for (const control of controls) logCardButton(`oPayTarFisAsi_boton_llamarAhora_${control}`)
    return callSupport()
  }
  // Code 2 means that the account already has another physical card, so the page offers that card
  // and a call to have it removed.
  if (errorCode === 2) {
    return (
      <PicturePage
        picture="physical_card_banner_error_two.svg"
        title="Solo puedes tener una tarjeta física asociada a tu cuenta"
        text={`Llama al ${phone} y solicita la eliminación de tu tarjeta anterior`}
        onBack={returnToWalletHome}
        bottom={
          <>
            <OrvelButton label="Ir a mi tarjeta" wide style={OrvelButtonStyle.outlined} onPressed={openCard} />
            <OrvelButton
              label="Llamar ahora"
              wide
              onPressed={() => call('tarjetaAdicional', 'errorGenericoAsignacion')}
            />
          </>
        }
      />
    )
  }
  // Shared by the page for code 3 and the general one. The page for code 2 has a button to the
  // existing card in its place.
  const backToWallet = (
    <OrvelButton label="Volver a Orvel Pay" wide style={OrvelButtonStyle.outlined} onPressed={returnToWalletHome} />
  )
  // Code 3 means that this very card is already linked, so there is nothing to repair and the page
  // leads to the card.
  if (errorCode === 3) {
    // The tap is logged here and not in `openCard`, which the page for code 2 uses too.
    const open = () => {
      logCardButton('oPayTarFisAsi_boton_irATarjetaFisica_errorTarjetaActiva')
      return openCard()
    }
    return (
      <PicturePage
        picture="physical_card_banner_error_three.svg"
        title="Tu tarjeta ya se encuentra asociada a tu cuenta"
        onBack={returnToWalletHome}
        bottom={
          <>
            {backToWallet}
            <OrvelButton label="Ir a tarjeta física" wide onPressed={open} />
          </>
        }
      />
    )
  }
  // The texts also serve as React keys, so they must differ from each other. Their order gives the
  // numbers 1 to 3.
  const tips = [
    'Asegúrate que el código ingresado en la app coincida con el del plástico.',
    'Revisa tu conexión a internet.',
    `Si nada de esto ha funcionado, contáctate con nosotros al ${phone}.`,
  ]
  // Other codes end here, among them the 0 that `assign` uses when the request is refused or when
  // the account or the version of the terms is missing. In the latter case `reason` is empty, and
  // the tips have to carry the page.
  return (
    <PicturePage
      picture="physical_card_banner_error_one.svg"
      title="No pudimos activar tu tarjeta física Orvel Pay"
      text={capitalise(reason)}
      onBack={returnToWalletHome}
      bottom={
        <>
          {backToWallet}
          <OrvelButton label="Llamar ahora" wide onPressed={() => call('errorGenericoAsignacion')} />
        </>
      }
    >
      <View style={styles.tips}>
        {tips.map((tip, index) => (
          <NumberedStepRow key={tip} step={index + 1}>
            <Text style={bodyTextStyle14(kitGreyText)}>{tip}</Text>
          </NumberedStepRow>
        ))}
      </View>
    </PicturePage>
  )
}

const styles = StyleSheet.create({
  content: {alignItems: 'center', justifyContent: 'center', rowGap: 12},
  text: {textAlign: 'center'},
  buttons: {rowGap: 16},
  tips: {alignSelf: 'stretch', rowGap: 10, marginTop: 16},
})
