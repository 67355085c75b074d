/*
 * Shows the messages exchanged with one contact, grouped by day, and lets the user answer or annul
 * charges in place. The screen loads the messages for the phone in its route and loads them again
 * on a pull, on wallet news and after an action in a bubble that succeeded. Helpers from
 * `chargeStates` decide the wording, direction and buttons of each message, while `answerCharge`
 * carries the actions out. The button in the header opens a sheet that leads to a new payment or
 * charge with the same contact.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {Loaded} from '@/design/loading/Loaded'
import {useLoadable} from '@/design/loading/useLoadable'
import {openRoute} from '@/design/navigation'
import {
  kitBlue,
  kitCardBorder,
  kitDisabledFill,
  kitErrorRed,
  kitGreyText,
  kitNavyText,
  withOpacity,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PullToRefresh} from '@/design/lists/PullToRefresh'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {ask} from '@/design/questions'
import {Screen} from '@/design/Screen'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {Tap} from '@/design/Tap'
import {bodyTextStyle16, boldTextStyle, captionTextStyle12, mediumTextStyle, struckThrough} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {useTapPause} from '@/design/useTapPause'
import {byDay} from '@/values/byDay'
import {formatDateEsCl} from '@/values/dates'
import type {AnyText} from '@/values/records'
import {agenda} from '../contacts/Agenda'
import {afterWalletNews, messagesFailure, walletMessages} from './messages/MessagesStore'
import {fetchMessages, type WalletMessage} from './messages/messagesApi'
import type {Recipient} from '../operations/confirmTransferAmount'
import {openPayToContact} from '../transfers/transferToWallet'
import {annulCharge, payReceivedCharge, rejectCharge} from './answerCharge'
import {endSeenCharges} from './chargesApi'
import {actionsFor, amountTextFor, directionOf, isRefusedByPerson, nameOfOther, statusLabelFor} from './chargeStates'
import {backToPayAndCharge} from './openCharges'

type Params = {route: {params: {phone: string}}}

/** Payments and charges between the user and one contact. */
export const ContactMovementsScreen = observer(function ContactMovementsScreen({route: {params}}: Params) {
  const {phone} = params
  const conversation = useLoadable(() => fetchMessages({aliasTelefono: phone}))
  const {value, hasFailed, load} = conversation
  // `drawn` is how many messages are rendered for now, and `follow` gets the scroll events
  // together with the number loaded.
  const {drawn, follow} = useGrowingList()
  // The agenda is loaded for the contact's name and not waited for. What `add` returns is handed
  // to React as the cleanup, so it runs on unmount or when `load` changes.
  useEffect(() => {
    void agenda().load()
    return afterWalletNews.add(load)
  }, [load])
  // `void` makes the effect return undefined, since React would take another value for a cleanup
  // function. It runs for each newly loaded value, reloads included.
  useEffect(() => void (value && endSeenCharges(value.mensajes)), [value])
  const {pauseTaps, pausedTaps} = useTapPause()
  // Joins id and state of the messages into one string, which React compares by value. A reload
  // that brings the same messages leaves it unchanged, although the array is new, while a state
  // going from "a" to "b" turns "7 a" into "7 b" and pauses the taps below.
  const shown = value?.mensajes.map(({mensajeId, mensajeEstado}) => `${mensajeId} ${mensajeEstado}`).join()
  // A new charge appears above the others, with its buttons where theirs were.
  useEffect(() => pauseTaps(), [pauseTaps, shown, hasFailed])
  // Until this page has loaded its own messages, those of the previous page contain the contact's name.
  const known = [...(value?.mensajes ?? []), ...(walletMessages().value?.mensajes ?? [])]
  // The page's own messages come first in `known`, so they win over the shared ones. The shared
  // list covers other contacts too, hence the comparison of phones. Without a match the name comes
  // from the agenda, and failing that the number itself is shown after a plus sign.
  const latest = known.find(({telefonoMovimiento}) => telefonoMovimiento === phone)
  const name = latest ? nameOfOther(latest) : (agenda().find(phone)?.name ?? `+${phone}`)
  // The messages are cut to `drawn` before they are grouped, so the limit counts messages and not
  // days: with 50 loaded and 20 drawn, the 20 may fill several days and the last one may be
  // incomplete. `mensajeFechaEpoch` is in seconds and `Date` takes milliseconds, so 86400 becomes
  // 86400000.
  return (
    <Screen
      title={name}
      onBack={backToPayAndCharge}
      scrolls={false}
      margin={0}
      action={
        <Tap onPress={() => showContactActions({name, phone})} label="Nuevo movimiento">
          <Picture name="icon_plus" width={24} height={24} color={kitBlue} />
        </Tap>
      }
    >
      <PullToRefresh
        onRefresh={load}
        onScroll={event => follow(event, value?.mensajes.length ?? 0)}
        scrollEventThrottle={32}
        contentContainerStyle={styles.content}
      >
        <View {...pausedTaps} style={styles.days}>
          <Loaded of={conversation} {...messagesFailure} placeholder={<Placeholder />}>
            {({mensajes}) =>
              mensajes.length ? (
                byDay(mensajes.slice(0, drawn), ({mensajeFechaEpoch}) => new Date(mensajeFechaEpoch * 1000)).map(
                  ({day, entries}) => (
                    <View key={day} style={styles.day}>
                      <Heading size={12} weight={400} color={kitGreyText} style={styles.pill}>
                        {day}
                      </Heading>
                      {entries.map(message => (
                        <ContactMovementBubble key={message.mensajeId} message={message} name={name} onChange={load} />
                      ))}
                    </View>
                  ),
                )
              ) : (
                <Text style={[bodyTextStyle16(kitGreyText), styles.nothing]}>Sin detalles del movimientos</Text>
              )
            }
          </Loaded>
        </View>
      </PullToRefresh>
    </Screen>
  )
})

/**
 * `onChange` is called after an action has succeeded; the screen passes its `load`.
 */
type BubbleProps = {message: WalletMessage; name: string; onChange: () => unknown}

function ContactMovementBubble({message, name, onChange}: BubbleProps) {
  const direction = directionOf(message)
  // Also in seconds. It gives the time of day, while the day heading comes from
  // `mensajeFechaEpoch`. The check is against undefined, so a missing value hides the time but 0
  // would not.
  const {mensajeFechaInicioUtc: start} = message
  // Needs an entry for each direction that `directionOf` can return, as the result goes straight
  // into `Picture`.
  const icon = {over: 'movement_failed.svg', in: 'movement_incoming.svg', out: 'movement_outgoing.svg'}[direction]
  // The amount is struck through when a person refused the charge; otherwise the style array holds
  // `false`, which React Native ignores. Empty comments and reactions draw no row.
  return (
    <View style={styles.bubble}>
      <View style={styles.icon}>
        <Picture name={icon} width={22} height={22} color={kitGreyText} />
      </View>
      <View style={styles.stretch}>
        <View style={styles.line}>
          <View style={styles.stretch}>
            <Text style={mediumTextStyle(kitNavyText)}>{statusLabelFor(message)}</Text>
            {start !== undefined && (
              <Text style={captionTextStyle12(kitGreyText)}>
                {formatDateEsCl(new Date(start * 1000), {pattern: 'hh:mm a'})}
              </Text>
            )}
          </View>
          <Text style={[mediumTextStyle(kitNavyText), isRefusedByPerson(message) && struckThrough]}>
            {amountTextFor(message)}
          </Text>
        </View>
        {!!message.comentario && <Remark icon="lib/assets/chat.png" text={message.comentario} />}
        {!!message.reaccion && <Remark icon="lib/assets/reaction-icon.png" text={message.reaccion} />}
        <BubbleActions message={message} name={name} onChange={onChange} />
      </View>
    </View>
  )
}

/**
 * Used for both the comment and the reaction. The text takes the width beside the icon, so a long
 * one wraps there.
 */
const Remark = ({icon, text}: {icon: string; text: AnyText}) => (
  <View style={styles.remark}>
    <Picture name={icon} width={15} height={15} />
    <Text style={[captionTextStyle12(kitGreyText), styles.stretch]}>{text}</Text>
  </View>
)

/**
 * The three hooks stand above the early return because React needs them to run in the same order
 * on each render, even for a message without actions.
 */
function BubbleActions({message, name, onChange}: BubbleProps) {
  // A falsy result leaves the list as it is. The promise of `onChange` is returned, so the guarded
  // function ends only after the reload, not as soon as the charge is answered. The two below work
  // alike.
  const annul = useBusyGuard(async () => (await annulCharge(message, name)) && onChange())
  const reject = useBusyGuard(async () => (await rejectCharge(message)) && onChange())
  const pay = useBusyGuard(async () => (await payReceivedCharge(message)) && onChange())
  // 'annul' gives one button and 'answer' gives two. A message without actions draws nothing, not
  // even the margin of the row.
  const actions = actionsFor(message)
  if (!actions) return null
  return (
    <View style={styles.actions}>
      {actions === 'annul' && <BubbleAction label="Anular" color={kitErrorRed} onPress={annul} />}
      {actions === 'answer' && (
        <>
          <BubbleAction label="Rechazar" color={kitErrorRed} onPress={reject} />
          <BubbleAction label="Pagar" color={kitBlue} onPress={pay} />
        </>
      )}
    </View>
  )
}

/**
 * One colour sets both label and background, the latter at 5 percent opacity.
 */
const BubbleAction = ({label, color, onPress}: {label: string; color: string; onPress: () => unknown}) => (
  <Tap onPress={onPress} reach={0} style={[styles.action, {backgroundColor: withOpacity(color, 0.05)}]}>
    <Text style={boldTextStyle(color)}>{label}</Text>
  </Tap>
)

/**
 * Waits for the sheet's answer before it navigates. Closing the sheet goes through the same
 * `answer`, and a result other than the two choices opens nothing.
 */
async function showContactActions(contact: Recipient) {
  const choice = await ask<'pay' | 'charge'>(
    answer => (
      <Sheet onClose={answer} style={styles.sheet}>
        <SheetHeader title={contact.name} icon="lib/assets/arrow_down.png" />
        <ContactAction icon="movement_outgoing.svg" label="Nuevo Pago" onPress={() => answer('pay')} />
        <View style={styles.divider} />
        <ContactAction icon="movement_incoming.svg" label="Nuevo Cobro" onPress={() => answer('charge')} />
      </Sheet>
    ),
    'sheet',
  ).answered
  if (choice === 'pay') openPayToContact(contact)
  // The contact goes along as a list of one, so the user skips the choice of contacts and starts
  // at the amount.
  if (choice === 'charge') openRoute('/orvelpay/cobrar/monto', {contacts: [contact]})
}

const ContactAction = ({icon, label, onPress}: {icon: string; label: string; onPress: () => unknown}): ReactNode => (
  <Tap onPress={onPress} reach={0} style={styles.option}>
    <View style={styles.icon}>
      <Picture name={icon} width={22} height={22} color={kitBlue} />
    </View>
    <Text style={bodyTextStyle16(kitNavyText)}>{label}</Text>
  </Tap>
)

/**
 * Three grey blocks with the gap of a day's messages stand in until the first load ends;
 * `aria-busy` tells assistive technology that content is on its way.
 */
const Placeholder = () => (
  <View aria-busy style={styles.day}>
    {[0, 1, 2].map(index => (
      <ShimmerBox key={index} width="100%" height={64} borderRadius={16} />
    ))}
  </View>
)

/**
 * `line` has the same minimum height as `icon`, 44, which keeps label and amount level with the
 * icon. `overflow` is hidden in `pill` so that the background of the text follows the round
 * corners. `icon` serves the bubbles as well as the options of the sheet.
 */
const styles = StyleSheet.create({
  content: {paddingHorizontal: 20, paddingTop: 12, paddingBottom: 40},
  days: {rowGap: 20},
  nothing: {paddingVertical: 48, textAlign: 'center'},
  day: {rowGap: 28},
  pill: {
    alignSelf: 'center',
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: 40,
    overflow: 'hidden',
    backgroundColor: kitDisabledFill,
  },
  bubble: {flexDirection: 'row', columnGap: 12},
  icon: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: withOpacity(kitBlue, 0.03),
  },
  stretch: {flex: 1},
  line: {minHeight: 44, flexDirection: 'row', alignItems: 'center', columnGap: 12},
  remark: {flexDirection: 'row', alignItems: 'center', columnGap: 8, marginTop: 10},
  actions: {flexDirection: 'row', columnGap: 12, marginTop: 16},
  action: {flex: 1, minHeight: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 16},
  sheet: {padding: 24, paddingBottom: 32},
  option: {minHeight: 72, flexDirection: 'row', alignItems: 'center', columnGap: 16},
  divider: {height: 1, backgroundColor: kitCardBorder},
})
