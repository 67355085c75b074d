/*
 * Draws the page on which a charge gets its amount, its message and, if wanted, the user as a
 * participant. The screen makes one `ChargeDraft` from the contacts in the route, and its fields
 * write to that draft. The draft's computed `summary` comes back as complaint, hint and the state
 * of the button. The panel for including oneself works on the same draft, which finally goes to
 * `createChargeRequest`.
 */
import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {Keyboard, StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CardRow} from '@/design/lists/CardRow'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBannerBlue, kitGreyText, kitNavyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {Switch} from '@/design/controls/Switch'
import {bodyTextStyle14, boldTextStyle, captionTextStyle12, mediumTextStyle} from '@/design/text'
import {TextField} from '@/design/TextField'
import {useBusyGuard} from '@/design/useBusyGuard'
import {firebaseGenericTag} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {pesos as inPesos} from '@/values/thousands'
import {ContactAvatar} from '../contacts/ContactAvatar'
import {AmountEntry} from '../operations/AmountEntry'
import {wallet} from '../WalletStore'
import type {Participant} from './chargeAmount'
import {ChargeDraft} from './ChargeDraft'
import {createChargeRequest} from './createChargeRequest'

type Params = {route: {params: {contacts: Participant[]}}}

export const ChargeAmountScreen = observer(function ChargeAmountScreen({route: {params}}: Params) {
  // The initialiser runs once per mount, so what the user has entered survives each redraw.
  // Contacts passed to a page that is already open would not reach the draft.
  const [draft] = useState(() => new ChargeDraft(params.contacts))
  const {pesos, hasTyped, summary, participants, message} = draft
  // Before the first input the amount is 0 and no complaint is shown. `setPesos` sets `hasTyped`
  // for good, so clearing the field again does bring up the complaint if the summary is invalid.
  const complaint = hasTyped && !summary.isValid ? summary.hint : ''
  const send = useBusyGuard(() => {
    Keyboard.dismiss()
    firebaseGenericTag('billetera_cobrar_define_monto')
    return createChargeRequest(draft)
  })
  // Zero pesos disable the button whatever the summary says. The panel needs two participants: one
  // contact gives 1 and hides it, two give 2 and show it. Nothing on this page removes a contact,
  // so the panel stays once it is there.
  return (
    <Screen
      title="¿Cuánto quieres cobrar?"
      bottom={<OrvelButton label="Cobrar" wide onPressed={pesos && summary.isValid ? send : null} />}
      contentStyle={styles.content}
    >
      <AmountEntry
        account={wallet().personalAccount}
        pesos={pesos}
        onChange={draft.setPesos}
        digits={6}
        complaint={complaint}
        hint={hasTyped ? summary.hint : undefined}
      />
      <View style={styles.people}>
        <Heading size={14} weight={400} color={kitGreyText}>
          Contactos
        </Heading>
        <CardRow contentContainerStyle={styles.faces}>
          {participants.map(({name, phone, isMe}) => (
            <View key={phone} style={styles.face}>
              <ContactAvatar name={name} isMe={isMe} />
              <Text numberOfLines={1} style={captionTextStyle12(kitNavyText)}>
                {name}
              </Text>
            </View>
          ))}
        </CardRow>
      </View>
      {participants.length > 1 && <IncludeMePanel draft={draft} />}
      <TextField
        label="Mensaje (opcional)"
        value={message}
        onChange={draft.setMessage}
        maxLength={100}
        lines={2}
        submitKey="done"
      />
    </Screen>
  )
})

/**
 * Holds no state of its own. Switching it on changes the draft's participants, say from 2 to 3,
 * which recalculates the summary and also adds the user's face to the row in the parent.
 */
const IncludeMePanel = observer(function IncludeMePanel({draft}: {draft: ChargeDraft}) {
  // `includeMe` can be handed to the switch without its object because the draft binds its
  // methods.
  const {includesMe, includeMe, summary} = draft
  const {nombre, apellido} = userDataState.current.usuario
  const question = '¿Quieres incluirte en el cobro?'
  return (
    <View style={styles.panel}>
      <View style={styles.line}>
        <Text style={[boldTextStyle(kitNavyText), styles.stretch]}>{question}</Text>
        <Switch isOn={includesMe} onChange={includeMe} label={question} />
      </View>
      {includesMe && (
        <View style={styles.shares}>
          <ShareRow label={`${nombre} ${apellido} (Tú)`} pesos={summary.perPerson} />
          <ShareRow label="Recibirás un monto" pesos={summary.total} />
        </View>
      )}
    </View>
  )
})

const ShareRow = ({label, pesos}: {label: string; pesos: number}) => (
  <View style={styles.line}>
    <Text style={[bodyTextStyle14(kitGreyText), styles.stretch]}>{label}</Text>
    <Text style={mediumTextStyle(kitNavyText)}>{inPesos(pesos)}</Text>
  </View>
)

/**
 * A face is 52 wide and its name has one line, so long names are cut instead of widening the row.
 */
const styles = StyleSheet.create({
  content: {rowGap: 20},
  people: {rowGap: 8},
  faces: {columnGap: 12, paddingTop: 6, paddingHorizontal: 4},
  face: {width: 52, alignItems: 'center', rowGap: 8},
  panel: {rowGap: 12},
  line: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  stretch: {flex: 1},
  shares: {rowGap: 10, padding: 16, borderRadius: 16, backgroundColor: kitBannerBlue},
})
