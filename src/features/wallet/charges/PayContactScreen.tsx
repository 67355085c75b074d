/*
 * Lets the user choose whom to pay, from the list of contacts or from a strip of frequent ones
 * above it. Both ways end in `choose`, which logs the choice and opens the payment, and in both a
 * contact without a wallet gets no press handler. The page creates the list's view and the set of
 * shown numbers once and keeps them until it closes.
 */
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CardRow} from '@/design/lists/CardRow'
import {Loaded} from '@/design/loading/Loaded'
import {useFresh} from '@/design/loading/useLoadable'
import {DashedOutlineBox} from '@/design/panels/DashedOutlineBox'
import {kitGreyText, kitOptionBorder} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {bodyTextStyle14, captionTextStyle12} from '@/design/text'
import {AmplitudService, firebaseGenericTag} from '@/platform/analytics'
import {accountLabel, AgendaView, type AgendaContact} from '../contacts/Agenda'
import {AgendaScreen} from '../contacts/AgendaScreen'
import {ContactCard} from '../contacts/ContactCard'
import {ContactRow} from '../contacts/ContactRow'
import {openPayToContact} from '../transfers/transferToWallet'
import {contactsWith, frequentPhones} from './frequentPhones'
import {backToPayAndCharge} from './openCharges'

export function PayContactScreen() {
  const [view] = useState(() => new AgendaView())
  // Changed in place and without a setter, so adding a number does not cause a render by itself.
  const [shown] = useState(() => new Set<string>())
  // `load` is handed over detached from its object, here and in `onRefresh`, so it must keep
  // working without `this`.
  useFresh(frequentPhones().load)
  return (
    <AgendaScreen
      title="¿A quién quieres pagar?"
      view={view}
      onBack={backToPayAndCharge}
      head={<FrequentContactsSection shown={shown} />}
      drawContact={contact => (
        <ContactRow contact={contact} onPress={contact.hasWallet ? () => choose(contact, 'seleccionContacto') : null} />
      )}
      onRefresh={frequentPhones().load}
    />
  )
}

/**
 * The event tells the two ways apart, "seleccionContacto" from the list and
 * "seleccionContactoFrecuentePago" from the strip, while the Firebase tag is the same for both.
 */
function choose(contact: AgendaContact, event: string) {
  AmplitudService.logEvent(event)
  firebaseGenericTag('billetera_agenda_seleccionar')
  openPayToContact(contact)
}

type FrequentContactsSectionProps = {
  /** The numbers on the open page. They keep their places, and newer ones come after them. */
  shown: Set<string>
}

/**
 * The heading stands outside `Loaded`, so it does not depend on whether the numbers have arrived.
 */
const FrequentContactsSection = ({shown}: FrequentContactsSectionProps) => (
  <View style={styles.section}>
    <Heading size={12} weight={400} color={kitGreyText}>
      Contactos frecuentes
    </Heading>
    <Loaded of={frequentPhones()}>
      {phones => {
        // Runs during rendering, where repeating it changes nothing, because a set ignores a
        // number that it has. If it holds A and B and a reload returns B and C, it becomes A, B,
        // C: A stays although the reload left it out.
        phones.forEach(phone => shown.add(phone))
        return <FrequentContacts contacts={contactsWith(shown)} />
      }}
    </Loaded>
  </View>
)

/**
 * The contact's own fields are spread into the card first, so that the `onPress` after them wins.
 * Without contacts, a dashed box explains what will appear here.
 */
const FrequentContacts = ({contacts}: {contacts: AgendaContact[]}) =>
  contacts.length ? (
    <CardRow contentContainerStyle={styles.cards}>
      {contacts.map(contact => (
        <ContactCard
          key={contact.phone}
          {...contact}
          onPress={contact.hasWallet ? () => choose(contact, 'seleccionContactoFrecuentePago') : null}
        >
          <Text style={captionTextStyle12(kitGreyText)}>{accountLabel(contact)}</Text>
        </ContactCard>
      ))}
    </CardRow>
  ) : (
    <DashedOutlineBox colour={kitOptionBorder} dashLength={6} gapLength={4} strokeWidth={1} radii={[18, 18, 18, 18]}>
      <View style={styles.nobody}>
        <Picture name="lib/assets/users_icon.png" width={32} height={32} />
        <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
          Aquí se mostrarán los contactos a los que más has transferido
        </Text>
      </View>
    </DashedOutlineBox>
  )

const styles = StyleSheet.create({
  section: {rowGap: 12, marginBottom: 24},
  cards: {columnGap: 10},
  nobody: {alignItems: 'center', rowGap: 8, paddingHorizontal: 24, paddingVertical: 20},
  centred: {textAlign: 'center'},
})
