/*
 * Asks the user to accept the new terms, and then goes on with what they interrupted. Ticking the
 * box enables the button, whose handler sends the acceptance, closes the page, runs the pending
 * wallet action and then the prompts of the home page. Going back calls `closeService` and not
 * `closeRoute`, so it doesn't simply uncover the wallet.
 */
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {InlineLink} from '@/design/controls/InlineLink'
import {closeRoute, closeService} from '@/design/navigation'
import {Notice} from '@/design/notices/Notice'
import {OrvelButton} from '@/design/OrvelButton'
import {pageInFront} from '@/design/pageHandle'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {AppConfig} from '@/network/endpoints'
import {callSupport} from '@/network/support'
import {PendingWalletAction} from '@/session/links'
import {runHomePrompts} from '../home/homePrompts'
import {acceptUpdatedTerms, TermsCheckbox} from './TermsAcceptance'

/** Covers the wallet until its new terms are accepted. The rest of the app can still be used. */
export function UpdatedTermsScreen() {
  // Kept apart from the sending, so after a failure the box is still ticked and the user can tap
  // "Aceptar" again.
  const [isAccepted, setIsAccepted] = useState(false)
  const accept = useBusyGuard(async () => {
    // Taken before the first `await`, while this page is surely in front. Another page may cover
    // it during the request.
    const page = pageInFront()
    if (!(await acceptUpdatedTerms()) || !(await page.isBackInFront())) return
    // `closeRoute` is given no page, so it may run only once this one is back in front. If
    // `isBackInFront` answers false, the steps from here on are skipped, although the acceptance
    // has been saved.
    closeRoute()
    await PendingWalletAction().run()
    // Started after the pending action has finished, so that the prompts don't get in its way.
    await runHomePrompts()
  })
  return (
    <Screen
      onBack={closeService}
      bottom={
        <View style={styles.bottom}>
          <TermsCheckbox
            isAccepted={isAccepted}
            onToggle={() => setIsAccepted(!isAccepted)}
            linkText="términos y condiciones"
          />
          <OrvelButton label="Aceptar" wide onPressed={isAccepted ? accept : null} />
        </View>
      }
      contentStyle={styles.content}
    >
      <Picture name="terms_conditions_awareness.svg" height={160} />
      <Heading size={25} style={styles.text}>
        Nuevos términos y condiciones Orvel Pay
      </Heading>
      <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>
        Hemos actualizado las políticas y condiciones del servicio para entregarte una mejor experiencia.
      </Text>
      <Notice>
        {'Si no quieres seguir usando tu cuenta, puedes llamar al '}
        <InlineLink text={AppConfig.supportPhone.shown} onPress={callSupport} />
      </Notice>
    </Screen>
  )
}

const styles = StyleSheet.create({
  content: {alignItems: 'center', rowGap: 16},
  text: {textAlign: 'center'},
  bottom: {rowGap: 12},
})
