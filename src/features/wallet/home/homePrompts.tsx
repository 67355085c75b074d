/*
 * Picks at most one prompt per run, in a fixed order: updated terms, contact data, then the offer
 * to make the wallet the favourite payment method. The last two wait a moment and then check again
 * that the home is in front. `asked` remembers the first two, while the offer is used up by
 * clearing `isOffered`. The answer to the offer comes back through `ask`, and only a yes is saved.
 */
import {runInAction} from 'mobx'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitBlack, kitGreyText, withOpacity} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {bodyTextStyle14} from '@/design/text'
import {OrvelToastController} from '@/design/toast'
import {useArrivalPause} from '@/design/useArrivalPause'
import {preferredPaymentMethod} from '@/session/paymentMethods/paymentSelection'
import {perUser} from '@/session/perUser'
import {pause} from '@/values/pause'
import {setFavouritePaymentMethod} from '@/features/payments'
import {firstFunding} from '../firstFunding'
import {showUpdatedTerms} from '../terms/showUpdatedTerms'
import {wallet} from '../WalletStore'
import {isAtHome} from './isAtHome'

/** Prompts that the user has already seen. Each is shown once until the app restarts. */
const asked = perUser(() => ({terms: false, contactData: false}))

/** Shows the most urgent prompt of the wallet's home, one at a time. */
export async function runHomePrompts(): Promise<void> {
  const user = wallet().home?.usuario
  if (!user || !isAtHome()) return
  if (user.actualizacionTerminosCondiciones.requiereActualizar) {
    // The run ends here although nothing is shown: while terms are outstanding, the less urgent
    // prompts don't get their turn.
    if (asked().terms) return
    // Marked before the terms open, so that a second load in the meantime doesn't show them again.
    asked().terms = true
    return showUpdatedTerms()
  }
  if (user.actualizacionDatosNormativo.requiereActualizar && !asked().contactData) {
    await pause(2000)
    if (!isAtHome()) return
    // Marked only after the pause. If it were marked before, a user who left the home within those
    // two seconds would not be asked again until a restart.
    asked().contactData = true
    return openRoute('/orvelpay/datos')
  }
  // A balance of zero or one that isn't loaded counts as not funded, and the offer stays open for
  // a later run.
  const isFunded = firstFunding().isOffered && !!wallet().personalAccount?.cuentaSaldo
  if (isFunded && preferredPaymentMethod()?.kind !== 'wallet') {
    await pause(600)
    // The home may have been loaded again meanwhile, and have shown this prompt already.
    if (isAtHome() && firstFunding().isOffered) await offerAsFavourite()
  }
}

async function offerAsFavourite() {
  // Nothing is awaited between the caller's check and this line, so of two runs that overlap only
  // the first gets to ask. The offer is used up even if the user declines.
  runInAction(() => (firstFunding().isOffered = false))
  const wantsIt = await ask<boolean>(answer => <FavouriteWalletPrompt onAnswer={answer} />, 'sheet').answered
  // "En otro momento" answers without a value, which counts as a no.
  if (!wantsIt) return
  const isFavourite = await setFavouritePaymentMethod({code: '1', kind: 'wallet'})
  // The confirmation depends on the result of saving, not on the user's yes.
  if (isFavourite) OrvelToastController.show('Tarjeta favorita guardada', 'success', 2)
}

function FavouriteWalletPrompt({onAnswer}: {onAnswer: (wantsIt?: boolean) => void}) {
  // The props go on the view around the buttons, as this sheet appears without a tap of the user.
  const arrivalPause = useArrivalPause()
  return (
    <Sheet onClose={onAnswer} label="Método de pago favorito" style={styles.sheet}>
      <SheetHeader />
      <Picture name="wallet_home_modal_icon.svg" width={160} height={140} />
      <Heading size={24} color={withOpacity(kitBlack, 0.9)} style={styles.text}>
        ¿Quieres dejar a Orvel Pay como método de pago favorito?
      </Heading>
      <Text style={[bodyTextStyle14(kitGreyText), styles.text]}>
        Recuerda que siempre podrás modificar tu método de pago en la sección tarjetas
      </Text>
      <View {...arrivalPause} style={styles.buttons}>
        <OrvelButton label="En otro momento" wide style={OrvelButtonStyle.outlined} onPressed={() => onAnswer()} />
        <OrvelButton label="Sí, dejar como favorito" wide onPressed={() => onAnswer(true)} />
      </View>
    </Sheet>
  )
}

const styles = StyleSheet.create({
  sheet: {alignItems: 'center', rowGap: 16, padding: 24},
  text: {textAlign: 'center'},
  buttons: {alignSelf: 'stretch', rowGap: 12, marginTop: 16},
})
