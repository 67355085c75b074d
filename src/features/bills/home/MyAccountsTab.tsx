/*
 * Draws the user's saved accounts in groups by status, and the bar that leads to paying the
 * selected ones. The bills store supplies both: the tab waits for savedAccounts, then hands the
 * loaded accounts to the grouped list, together with the number of cards that may be drawn so far.
 * While companies are still being asked, the groups come from a snapshot that is renewed at a
 * fixed interval; afterwards each account's own status decides.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {Loaded} from '@/design/loading/Loaded'
import {openRoute} from '@/design/navigation'
import {kitBlue} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PullToRefresh} from '@/design/lists/PullToRefresh'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {Tap} from '@/design/Tap'
import {mediumTextStyle} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {useEffectEvent} from '@/platform/useEffectEvent'
import {servicesPayRemoteSettings} from '@/session/remoteSettings'
import {tagBillsButton} from '../billEvents'
import {bills} from '../BillsStore'
import {EmptyTab} from '../parts'
import {startCheckout} from '../payment/startCheckout'
import {sortedByName, type AccountUpdateStatus, type UserAccount} from '../UserAccount'
import {AccountCard} from './AccountCard'
import {PayAccountsBar} from './PayAccountsBar'

export const MyAccountsTab = observer(function MyAccountsTab() {
  // load is handed over detached from the store, so it can't rely on being called as a method of
  // it.
  const {savedAccounts, load} = bills()
  // The list grows with scrolling: follow gets the length of the whole list, or 0 while
  // savedAccounts has no value, and drawn limits the cards of all groups together.
  const {drawn, follow} = useGrowingList()
  return (
    <PullToRefresh
      onRefresh={load}
      onScroll={event => follow(event, savedAccounts.value?.length ?? 0)}
      scrollEventThrottle={32}
      contentContainerStyle={styles.page}
    >
      <Loaded
        of={savedAccounts}
        title="Por el momento no podemos actualizar la información de tus cuentas"
        text="Por favor, inténtalo más tarde"
      >
        {accounts =>
          accounts.length > 0 ? (
            <>
              <Tap onPress={addAccount} style={styles.add}>
                <Picture name="plus-button.svg" width={20} height={20} />
                <Text style={mediumTextStyle(kitBlue)}>Buscar cuenta</Text>
              </Tap>
              <AccountGroupsList accounts={accounts} drawn={drawn} />
            </>
          ) : (
            <EmptyTab
              picture="empty-account.svg"
              title="No tienes cuentas por pagar"
              text="Comienza inscribiendo una cuenta"
              button="Agregar cuenta"
              onPress={() => openRoute('/cuentas/buscar')}
            />
          )
        }
      </Loaded>
    </PullToRefresh>
  )
})

function addAccount() {
  AmplitudService.logEvent('agregarCuenta', {origen: 'Con cuentas'})
  // Without the tag search the user goes straight to the categories, and the early return skips
  // the button tag below.
  if (!servicesPayRemoteSettings.motorwayTagSearch) return openRoute('/cuentas/categorias', {isFromHome: true})
  openRoute('/cuentas/buscar')
  tagBillsButton('pagCue', 'pagCue_home_boton_agregarCue')
}

/**
 * The order here is the order on the screen. A group with an empty title is drawn without a
 * heading, and an account whose status has no entry would not be drawn at all.
 */
const groups: [AccountUpdateStatus, string][] = [
  ['updating', ''],
  ['updated', 'Cuentas con deuda'],
  ['beingPaid', 'Cuentas con un pago en proceso'],
  ['updatedWithoutChanges', 'Cuentas sin deuda'],
  ['notUpdated', 'Cuentas sin servicio'],
  ['error', 'Cuentas no disponibles'],
]

/** Milliseconds between two updates of the groups while companies respond. */
const regroupMs = 2000

/** Returns the group of each account. Accounts move together, so that the list does not jump with each response. */
function useGroups(accounts: UserAccount[]) {
  // One awaited account is enough to keep the whole list on the snapshot.
  const isAsking = accounts.some(({isAwaited}) => isAwaited)
  // The snapshot: the group of each account by its id. It is empty until the effect has run for
  // the first time.
  const [places, move] = useState<Record<string, AccountUpdateStatus>>({})
  // The effect below doesn't list moveAll as a dependency, so the timer relies on useEffectEvent
  // to see the accounts and places of the latest render.
  const moveAll = useEffectEvent(() => {
    // As long as no company has answered, the accounts that are new to the snapshot stay together
    // under 'updating'.
    const hasAnswers = accounts.some(({updatedStatus}) => updatedStatus !== 'updating')
    const placeOf = (account: UserAccount) => {
      const {userAccountId, updatedStatus, monto} = account
      // With a new bill, the account may belong to another group.
      if (updatedStatus !== 'updating' || account.isOld()) return updatedStatus
      // An account that is asked about again keeps its group: one placed under 'updated' stays
      // there while its status is back at 'updating', unless isOld() is true.
      const before = places[userAccountId] ?? 'updating'
      if (before !== 'updating' || !hasAnswers) return before
      // Until the company responds, the last known debt decides the group, so that a slow company does not hold up the
      // others.
      return monto > 0 ? 'updated' : 'updatedWithoutChanges'
    }
    // The snapshot is built anew each time, so the ids of removed accounts disappear from it.
    move(Object.fromEntries(accounts.map(account => [account.userAccountId, placeOf(account)])))
  })
  // Runs when asking starts and when it ends. The last run stores the final statuses, which the
  // next round of updates then starts from as the earlier places.
  useEffect(() => {
    moveAll()
    if (!isAsking) return
    const timer = setInterval(moveAll, regroupMs)
    return () => clearInterval(timer)
  }, [isAsking])
  // An account that was added since the last snapshot has no place yet and falls back to its own
  // status.
  return ({userAccountId, updatedStatus}: UserAccount) =>
    isAsking ? (places[userAccountId] ?? updatedStatus) : updatedStatus
}

type AccountGroupsListProps = {accounts: UserAccount[]; /** Of all groups together. */ drawn: number}

const AccountGroupsList = observer(function AccountGroupsList({accounts, drawn}: AccountGroupsListProps) {
  const groupOf = useGroups(accounts)
  // Sorting comes before grouping, so each group is in order of name.
  const listed = sortedByName(accounts)
  // The cards that may still be drawn, handed out from the first group to the last. With drawn at
  // 10 and groups of 6 and 7 accounts, the second shows 4 and the later ones get no room and no
  // heading.
  let room = drawn
  return groups.map(([status, title]) => {
    const members = listed.filter(account => groupOf(account) === status).slice(0, room)
    if (!members.length) return null
    room -= members.length
    // Selection depends on the account's live status and not on its group: one that stands among
    // the debts by its last known amount can't be selected until its own status is 'updated'.
    return (
      <View key={status} style={styles.group}>
        {!!title && (
          <Heading size={16} weight={500}>
            {title}
          </Heading>
        )}
        {members.map(account => (
          <AccountCard
            key={account.userAccountId}
            account={account}
            onSelect={account.updatedStatus === 'updated' ? account.select : undefined}
            hasOptions
          />
        ))}
      </View>
    )
  })
})

export const AccountsPayBar = observer(function AccountsPayBar() {
  const {accountsToPay, hasUnknownDebts} = bills()
  const pay = () => {
    // The checkout is not awaited, so the event is logged whether or not it opens.
    void startCheckout(accountsToPay)
    AmplitudService.logEvent('irAPagarPdc')
  }
  return <PayAccountsBar accounts={accountsToPay} isBlocked={hasUnknownDebts} onPay={pay} />
})

/**
 * flexGrow lets a short page fill the screen, which gives EmptyTab the height to centre itself in.
 */
const styles = StyleSheet.create({
  page: {flexGrow: 1, paddingHorizontal: 24, paddingTop: 12, paddingBottom: 24, rowGap: 20},
  add: {flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', columnGap: 8, paddingVertical: 8},
  group: {rowGap: 8},
})
