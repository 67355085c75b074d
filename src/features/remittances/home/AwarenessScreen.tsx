/*
 * Presents the service of transfers abroad and holds the user back until both the privacy policy
 * and the terms are ticked. The ticks live in the component alone. Pressing the button sends the
 * acceptance with the document versions from the shared store, and only a successful answer moves
 * on to the start page of transfers. The same record of versions supplies the addresses of the
 * documents linked in the text.
 */
import {useState, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CheckBox} from '@/design/controls/CheckBox'
import {InlineLink} from '@/design/controls/InlineLink'
import {OrvelButton} from '@/design/OrvelButton'
import {pageInFront} from '@/design/pageHandle'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {launchURL} from '@/platform/launchURL'
import {acceptTerms, tellNotDone} from '../remittanceChanges'
import {remittances} from '../RemittancesStore'

/**
 * `icon` also serves as the React key, so it must be unique in this list.
 */
const promises = [
  {
    icon: 'money-phone.svg',
    text: 'Envía dinero con los mejores tiempos de envío del mercado y servicio al cliente 24/7.',
  },
  {
    icon: 'money-circle.svg',
    text: 'Envía dinero a otros países, a cuentas bancarias o retiro en efectivo. Sigue tu transferencia en línea en todo momento.',
  },
]

/** Explains the service and asks the user to accept its terms. */
export function AwarenessScreen() {
  // Two separate ticks, as the button gets its handler only when both are set.
  const [accepted, setAccepted] = useState({privacy: false, terms: false})
  const documents = remittances().terms
  // Makes a handler for one box and keeps the other as it is: from `privacy` true and `terms`
  // false, toggling `terms` gives true for both.
  const toggle = (which: 'privacy' | 'terms') => () => setAccepted({...accepted, [which]: !accepted[which]})
  return (
    <Screen
      bottom={
        <OrvelButton
          label="Continuar"
          wide
          onPressed={accepted.privacy && accepted.terms ? acceptRemittanceTerms : undefined}
        />
      }
      contentStyle={styles.page}
    >
      <View style={styles.picture}>
        <Picture name="planet-earth.svg" width={180} height={144} />
      </View>
      <Heading size={24} style={styles.title}>
        Transfiere dinero al extranjero en segundos
      </Heading>
      {promises.map(({icon, text}) => (
        <View key={icon} style={styles.promise}>
          <Picture name={icon} width={40} height={40} />
          <Text style={[bodyTextStyle14(kitGreyText), styles.text]}>{text}</Text>
        </View>
      ))}
      <View style={styles.terms}>
        <TermsLine
          label="He leído y acepto la Política de privacidad Remitee"
          isAccepted={accepted.privacy}
          onToggle={toggle('privacy')}
        >
          He leído y acepto la <DocumentLink text="Política de privacidad Remitee" address={documents?.pp_remitee} />
        </TermsLine>
        <TermsLine
          label="He leído y acepto los Términos y condiciones Remitee y Orvel S.A"
          isAccepted={accepted.terms}
          onToggle={toggle('terms')}
        >
          He leído y acepto los <DocumentLink text="Términos y condiciones Remitee" address={documents?.tyc_remitee} />{' '}
          <DocumentLink text="y Orvel S.A" address={documents?.tyc_orvel} />
        </TermsLine>
      </View>
    </Screen>
  )
}

/**
 * Reads the terms from the store when the button is pressed, so it needs nothing from the
 * component and can be passed as a handler directly.
 */
async function acceptRemittanceTerms(): Promise<void> {
  const {terms} = remittances()
  // What is accepted are particular versions, so without them there is no request.
  if (!terms) return
  // Taken before the request: by the time the answer arrives another page may be in front, and
  // that one must not be replaced.
  const page = pageInFront()
  const answer = await acceptTerms(terms)
  // Any other outcome is explained to the user and ends here. The page and its ticks stay, so the
  // button can be pressed again.
  if (answer.kind !== 'answer')
    return tellNotDone(answer, 'tu aceptación quedó guardada', 'Puedes intentarlo otra vez.')
  page.replace('/remesas')
  // Reached only after an acceptance that got its answer, so failed attempts are not logged.
  AmplitudService.logEvent('aceptaTerminosCondiciones', {funnel: 'Remesas'})
}

/**
 * `label` repeats the sentence as plain text for the checkbox, because `children` mix text with
 * links.
 */
type TermsLineProps = {label: string; isAccepted: boolean; onToggle: () => void; children: ReactNode}

const TermsLine = ({label, isAccepted, onToggle, children}: TermsLineProps) => (
  <View style={styles.line}>
    <CheckBox checked={isAccepted} onToggle={onToggle} label={label} />
    <Text style={[bodyTextStyle14(kitGreyText), styles.text]}>{children}</Text>
  </View>
)

/**
 * Without an address, as when the terms are not in the store, a press does nothing. `void` drops
 * the promise of `launchURL`, so the handler returns nothing.
 */
const DocumentLink = ({text, address}: {text: string; address?: string}) => (
  <InlineLink text={text} onPress={() => void (address && launchURL(address))} />
)

/**
 * `flex: 1` on the text makes it wrap within the width left beside the icon or checkbox.
 */
const styles = StyleSheet.create({
  page: {rowGap: 20},
  picture: {alignItems: 'center'},
  title: {textAlign: 'center'},
  promise: {flexDirection: 'row', alignItems: 'center', columnGap: 16},
  text: {flex: 1},
  terms: {rowGap: 16, marginTop: 8},
  line: {flexDirection: 'row', alignItems: 'flex-start', columnGap: 12},
})
