/*
 * Connects the agenda with a `ChargeDraft` that serves here just as the list of chosen contacts.
 * The rows and the strip above them read and toggle the same draft, so a tap in one place shows in
 * the other. Going on hands the contacts to the amount page, which builds a draft of its own from
 * them.
 */
import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet} from 'react-native'
import {CardRow} from '@/design/lists/CardRow'
import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {useContentName} from '@/design/pageContent'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {AmplitudService} from '@/platform/analytics'
import {AgendaView, type AgendaContact} from '../contacts/Agenda'
import {AgendaScreen} from '../contacts/AgendaScreen'
import {ContactAvatar} from '../contacts/ContactAvatar'
import {ContactRow} from '../contacts/ContactRow'
import {ChargeDraft} from './ChargeDraft'

/** Lets the user choose the contacts who pay. */
export const ChargeContactsScreen = observer(function ChargeContactsScreen() {
  const [view] = useState(() => new AgendaView())
  const [draft] = useState(() => new ChargeDraft())
  const {contacts} = draft
  // Without a chosen friend, the next one lies under the finger.
  useContentName(contacts.map(({phone}) => phone).join())
  // `toggle` replaces the array instead of changing it, so the list handed over here stays as it
  // is if the user comes back and chooses differently.
  const goOn = () => {
    AmplitudService.logEvent('iniciarCobroP2P', {n_contactos: contacts.length})
    openRoute('/orvelpay/cobrar/monto', {contacts})
  }
  return (
    <AgendaScreen
      title="¿A quiénes quieres cobrar?"
      view={view}
      above={<SelectedContactsStrip draft={draft} />}
      drawContact={contact => <ChargeContactRow contact={contact} draft={draft} />}
      bottom={<OrvelButton label="Continuar" wide onPressed={contacts.length ? goOn : null} />}
    />
  )
})

type RowProps = {contact: AgendaContact; draft: ChargeDraft}

/**
 * `has` and `toggle` work apart from the draft because it binds its methods. Calling `has` while
 * drawing makes the row follow the chosen contacts.
 */
const ChargeContactRow = observer(function ChargeContactRow({contact, draft: {has, toggle}}: RowProps) {
  // A contact without a wallet gets a row without checkbox or press handler, and so cannot enter
  // the draft from here.
  if (!contact.hasWallet) return <ContactRow contact={contact} />
  const isChosen = has(contact)
  return (
    <ContactRow
      contact={contact}
      checked={isChosen}
      onPress={() => toggle(contact)}
      end={<Picture name={isChosen ? 'rect_checkbox_checked.svg' : 'rect_checkbox_empty.svg'} width={24} height={24} />}
    />
  )
})

const SelectedContactsStrip = observer(function SelectedContactsStrip({draft}: {draft: ChargeDraft}) {
  const {contacts, toggle} = draft
  return (
    <CardRow style={styles.strip} contentContainerStyle={styles.chosen}>
      {contacts.map(contact => (
        <Tap key={contact.phone} onPress={() => toggle(contact)} label={`Quitar a ${contact.name}`}>
          <ContactAvatar name={contact.name} isChosen />
        </Tap>
      ))}
    </CardRow>
  )
})

/**
 * The strip keeps its height of 56 while nobody is chosen, so the first choice does not push the
 * list down.
 */
const styles = StyleSheet.create({
  strip: {flexGrow: 0, height: 56},
  chosen: {alignItems: 'center', columnGap: 12, paddingHorizontal: 2},
})
