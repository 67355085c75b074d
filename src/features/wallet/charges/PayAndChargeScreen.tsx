/*
 * Draws the home page for payments and charges between contacts, from one shared message history
 * that the pull gesture loads again. Two cards start a payment or a charge; below them come the
 * pending entries under two tabs, and then the recent activity. Both lists draw only their first
 * entries and pass scroll events to a growing count. A tap on an entry logs an event and opens the
 * contact's page by phone number, where the entry itself is not passed along.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CardRow} from '@/design/lists/CardRow'
import {Loaded} from '@/design/loading/Loaded'
import {useFresh} from '@/design/loading/useLoadable'
import {openRoute} from '@/design/navigation'
import {Nothing} from '@/design/notices/Nothing'
import {kitBlue, kitCardBorder, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PullToRefresh} from '@/design/lists/PullToRefresh'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {Screen} from '@/design/Screen'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {Tabs} from '@/design/controls/Tabs'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, captionTextStyle12, mediumTextStyle, mediumTextStyle12, subtitleTextStyle} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {formatDateEsCl} from '@/values/dates'
import {pesos} from '@/values/thousands'
import {agenda} from '../contacts/Agenda'
import {ContactAvatar} from '../contacts/ContactAvatar'
import {ContactCard} from '../contacts/ContactCard'
import {returnToWalletHome} from '../WalletStore'
import {messagesFailure, walletMessages} from './messages/MessagesStore'
import type {MessageHistory, WalletMessage} from './messages/messagesApi'
import {nameOfOther, statusLabelFor} from './chargeStates'
import {openWalletPayFlow} from './openCharges'
import {endSeenCharges} from './chargesApi'

/** Payments and charges between the user and their contacts, both open and past ones. */
export const PayAndChargeScreen = observer(function PayAndChargeScreen() {
  const messages = walletMessages()
  const {value, load} = messages
  // Counts for the recent activity alone. `PendingEntries` has a counter of its own, so that
  // scrolling the page and scrolling the strip stay independent.
  const {drawn, follow} = useGrowingList()
  // `nameOfOther` looks in the contacts first, so they are loaded here too. While a number is not
  // found there, a row shows the wallet's name for it, or the number with a plus. `void` keeps the
  // promise from being returned to React as a cleanup function.
  useEffect(() => void agenda().load(), [])
  useFresh(load)
  // Runs after a render that has a history, and again for each new one. Only `mensajes` counts as
  // seen, the list under the recent activity, and not the two pending lists.
  useEffect(() => void (value && endSeenCharges(value.mensajes)), [value])
  return (
    <Screen title="Cobrar y Pagar" onBack={returnToWalletHome} scrolls={false} margin={0}>
      <PullToRefresh
        onRefresh={load}
        onScroll={event => follow(event, value?.mensajes.length ?? 0)}
        scrollEventThrottle={32}
        contentContainerStyle={styles.content}
      >
        <View style={styles.actions}>
          <ActionCard label="Pagar" picture="wallet_pay.svg" onPress={pay} />
          <ActionCard label="Cobrar" picture="wallet_charge.svg" isNew onPress={charge} />
        </View>
        <Loaded of={messages} {...messagesFailure} placeholder={<Placeholder />}>
          {history => (
            <>
              <PendingEntries history={history} />
              <Heading size={16} weight={500} style={styles.heading}>
                Actividades recientes
              </Heading>
              {history.mensajes.length ? (
                <View style={styles.recent}>
                  {history.mensajes.slice(0, drawn).map(entry => (
                    <RecentActivityRow key={entry.mensajeId} entry={entry} />
                  ))}
                </View>
              ) : (
                <Nothing
                  picture="last_movements_transparent.svg"
                  title="No tienes movimientos"
                  text="Realiza un cobro o pago para ver la información aquí"
                />
              )}
            </>
          )}
        </Loaded>
      </PullToRefresh>
    </Screen>
  )
})

/**
 * Logs the same event name as `charge`; only `nombre_cta` tells the two cards apart in the
 * analytics.
 */
function pay() {
  AmplitudService.logEvent('seleccionSubHomeP2P', {nombre_cta: 'Pagar'})
  return openWalletPayFlow()
}

function charge() {
  AmplitudService.logEvent('seleccionSubHomeP2P', {nombre_cta: 'Cobrar'})
  openRoute('/orvelpay/cobrar')
}

type ActionCardProps = {label: string; picture: string; isNew?: boolean; onPress: () => unknown}

/**
 * The badge is a sibling of the tappable card and not its child, placed against the outer view so
 * that it can stick out 10 above the card's top edge. It is hidden from screen readers, which read
 * only the label.
 */
const ActionCard = ({label, picture, isNew, onPress}: ActionCardProps) => (
  <View style={styles.half}>
    <Tap onPress={onPress} reach={0} style={styles.action}>
      <Picture name={picture} width={64} height={64} />
      <Text style={subtitleTextStyle({color: kitNavyText})}>{label}</Text>
    </Tap>
    {isNew && (
      <View aria-hidden style={styles.new}>
        <Text style={mediumTextStyle12(kitWhite)}>Nuevo</Text>
      </View>
    )}
  </View>
)

/**
 * Each `key` is both the tab's id and the name of a list in the history, so `history[chosen]`
 * needs no mapping. `as const` keeps the keys as literal types, without which those lookups would
 * not type check. `event` goes into the analytics name: "Pago" gives "seleccionPagoPendienteP2P".
 */
const tabs = [
  {key: 'pagosPendientes', label: 'Pagos pendientes', nothing: 'No tienes pagos pendientes', event: 'Pago'},
  {key: 'cobrosPendientes', label: 'Cobros pendientes', nothing: 'No tienes cobros pendientes', event: 'Cobro'},
] as const

/**
 * The chosen tab is local state and starts at the payments. The entries are looked up in `history`
 * at each render, so a newly loaded history appears under the tab that is already open.
 */
function PendingEntries({history}: {history: MessageHistory}) {
  const [chosen, setChosen] = useState<(typeof tabs)[number]['key']>('pagosPendientes')
  const {drawn, follow} = useGrowingList()
  // The assertion holds because `chosen` is typed as one of the keys in `tabs`, so that `find` has
  // a match.
  const {nothing, event} = tabs.find(({key}) => key === chosen)!
  const entries = history[chosen]
  // `event` is the word of the chosen tab here. The scroll handler below has a parameter of the
  // same name, which hides it there.
  const open = (entry: WalletMessage) => {
    AmplitudService.logEvent(`seleccion${event}PendienteP2P`)
    openMovements(entry)
  }
  // A tab is marked when its list has entries, whether or not it is chosen. The `key` on the strip
  // makes React build a new one for each tab; otherwise the scroll position of one list would
  // carry over to the other.
  return (
    <View>
      <Tabs
        tabs={tabs.map(tab => ({...tab, isMarked: !!history[tab.key].length}))}
        chosen={chosen}
        onChoose={setChosen}
      />
      <View style={styles.pending}>
        {entries.length ? (
          <CardRow
            key={chosen}
            onScroll={event => follow(event, entries.length)}
            scrollEventThrottle={32}
            contentContainerStyle={styles.strip}
          >
            {entries.slice(0, drawn).map(entry => (
              <ContactCard key={entry.mensajeId} name={nameOfOther(entry)} hasWallet onPress={() => open(entry)}>
                <Text style={bodyTextStyle14(kitGreyText)}>{pesos(entry.mensajeMonto)}</Text>
              </ContactCard>
            ))}
          </CardRow>
        ) : (
          <Nothing picture="alert_circle_transparent.svg" title="¡Estás al día!" text={nothing} />
        )}
      </View>
    </View>
  )
}

/**
 * Only the phone number is passed on, so two entries with the same person open the same page.
 */
const openMovements = ({telefonoMovimiento: phone}: WalletMessage) => openRoute('/orvelpay/contacto', {phone})

/**
 * An observer in its own right, because MobX tracks a read only for the component that renders it:
 * the name comes from the contacts, which may arrive after the history.
 */
const RecentActivityRow = observer(function RecentActivityRow({entry}: {entry: WalletMessage}) {
  const name = nameOfOther(entry)
  const open = () => {
    AmplitudService.logEvent('seleccionActividadesRecientesP2P')
    openMovements(entry)
  }
  // The label tells the direction, so the amount has no minus here: an open charge of 4000 that
  // the user sent reads "Cobraste $4.000". The time is in seconds and `Date` takes milliseconds,
  // hence the factor 1000.
  return (
    <Tap onPress={open} reach={0} style={styles.row}>
      <ContactAvatar name={name} hasWallet />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={mediumTextStyle(kitNavyText)}>
          {name}
        </Text>
        <Text style={captionTextStyle12(kitGreyText)}>{`${statusLabelFor(entry)} ${pesos(entry.mensajeMonto)}`}</Text>
      </View>
      <Text style={captionTextStyle12(kitGreyText)}>{formatDateEsCl(new Date(entry.mensajeFechaEpoch * 1000))}</Text>
    </Tap>
  )
})

/**
 * The indices can serve as keys because the three boxes are fixed and keep their order.
 */
const Placeholder = () => (
  <View aria-busy style={styles.placeholder}>
    {[0, 1, 2].map(index => (
      <ShimmerBox key={index} width="100%" height={44} borderRadius={12} />
    ))}
  </View>
)

/**
 * `content` has no side padding, so that the strip can scroll to the edges of the screen; the
 * other sections set their own 20. The minimum height of `pending` keeps the recent activity from
 * jumping when a tab change swaps cards for the notice, as long as neither is taller.
 */
const styles = StyleSheet.create({
  content: {paddingTop: 16, paddingBottom: 40},
  actions: {flexDirection: 'row', columnGap: 12, marginHorizontal: 20, marginBottom: 20},
  half: {flex: 1},
  action: {
    height: 120,
    alignItems: 'center',
    justifyContent: 'space-evenly',
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
  },
  new: {
    position: 'absolute',
    top: -10,
    right: 8,
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 24,
    backgroundColor: kitBlue,
  },
  pending: {minHeight: 172, justifyContent: 'center'},
  strip: {columnGap: 10, paddingHorizontal: 20, paddingVertical: 16},
  heading: {marginTop: 16, marginHorizontal: 20},
  recent: {paddingHorizontal: 20, paddingVertical: 12},
  row: {minHeight: 68, flexDirection: 'row', alignItems: 'center', columnGap: 12},
  texts: {flex: 1, rowGap: 2},
  placeholder: {rowGap: 20, paddingHorizontal: 20, paddingVertical: 20},
})
