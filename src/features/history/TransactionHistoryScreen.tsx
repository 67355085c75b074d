/*
 * Draws the history page: a bar of months, a summary, the tabs and the list of the chosen tab.
 * Month and tab live in the history controller, which the parts read for themselves as observers,
 * so a choice made in one part redraws the others. Charges have a separate controller with its own
 * loading, but use the same chosen month. The page itself starts the loading, renews it when the
 * app returns, and counts how many rows to draw as the user scrolls, passing that number down to
 * the lists.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useRef} from 'react'
import {StyleSheet, View, type ScrollView} from 'react-native'
import {BannerCarousel} from '@/design/lists/BannerCarousel'
import {Motion} from '@/design/motion/Motion'
import {Loaded} from '@/design/loading/Loaded'
import {useFresh, useReturn} from '@/design/loading/useLoadable'
import {kitDisabledFill} from '@/design/palette'
import {PullToRefresh} from '@/design/lists/PullToRefresh'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {Screen} from '@/design/Screen'
import {scaledText} from '@/design/screen'
import {SummaryCardView} from '@/design/purchases/SummaryCard'
import {userDataState} from '@/session/appState'
import {endSeenPayments} from '@/session/payments/recall'
import type {TabCode} from '@/values/enumerations'
import {ChargeTile} from './ChargeTile'
import {chargingHistory} from './ChargingHistoryController'
import {HistoryList, HistoryPlaceholder} from './HistoryList'
import {HistoryMonthBar} from './HistoryMonthBar'
import {HistoryTabs} from './HistoryTabs'
import {LoyaltyPreAwarenessCard} from './LoyaltyPreAwarenessCard'
import {PointsMovementTile} from './PointsMovementTile'
import {PurchaseReceiptTile} from './PurchaseReceiptTile'
import {transactionHistory} from './TransactionHistoryController'

/**
 * Without `params` the page keeps the tab that the user's controller already has.
 */
type Props = {route: {params?: {tab: TabCode}}}

export const TransactionHistoryScreen = observer(function TransactionHistoryScreen({route}: Props) {
  const history = transactionHistory()
  const wanted = route.params?.tab
  // Runs again just when the route asks for another tab, so a chip pressed later is not undone by
  // a redraw.
  useEffect(() => wanted && history.chooseTab(wanted), [history, wanted])
  const charging = chargingHistory()
  const {drawn, follow} = useGrowingList()
  useEffect(() => void history.load(), [history])
  // Can be passed without its object because the controller binds its methods. Unlike `load`, it
  // keeps an earlier month chosen.
  useReturn(history.comeBack)
  const page = useRef<ScrollView>(null)
  // Taken as numbers, because a reload builds new month objects. Comparing those would scroll the
  // page up even when the month is the same.
  const {month, year} = history.month
  // Scrolls to the top, where the summary of the new month is.
  useEffect(() => page.current?.scrollTo({y: 0, animated: false}), [month, year])
  const isOnCharges = history.tab === 'ambrel'

  // Their number tells `follow` how far the list can grow. It is `undefined` before the first
  // response and then counts as 0.
  const entries = isOnCharges ? charging.in(history.month)?.entries : history.entries
  return (
    <Screen title="Historial de transacciones" scrolls={false} margin={0} background={kitDisabledFill}>
      <HistoryMonthBar />
      <PullToRefresh
        ref={page}
        onRefresh={isOnCharges ? charging.charges.load : history.load}
        onScroll={event => follow(event, entries?.length ?? 0)}
        scrollEventThrottle={32}
        style={styles.page}
      >
        <SummaryArea />
        <HistoryTabs />
        <Motion key={history.tab} frames={[{opacity: 0}, {opacity: 1}]} ms={400} style={styles.list}>
          <TabPage drawn={drawn} />
        </Motion>
      </PullToRefresh>
    </Screen>
  )
})

const SummaryArea = observer(function SummaryArea() {
  // The charges have a single card, so they need no carousel.
  const {summaries, summaryCarousel, tab, month} = transactionHistory()
  if (tab === 'ambrel') {
    return (
      <View style={[styles.single, {height: scaledText(160) - 20}]}>
        <SummaryCardView card={chargingHistory().summaryOf(month)} />
      </View>
    )
  }
  // `undefined` means not loaded yet and gets a placeholder of the same height, so the list below
  // doesn't jump. An empty list is a final answer, and the area goes away.
  if (summaries && !summaries.length) return null
  return (
    <View style={{height: scaledText(160) - 20}}>
      {summaries ? (
        <BannerCarousel
          itemCount={summaries.length}
          itemBuilder={index => <SummaryCardView card={summaries[index]!} />}
          viewportFraction={0.95}
          controller={summaryCarousel}
          indicator={{}}
          indicatorBelow
        />
      ) : (
        <View style={styles.placeholder} />
      )}
    </View>
  )
})

const TabPage = observer(function TabPage({drawn}: {drawn: number}) {
  // Reading these fields here makes this component redraw when they change; `load` stays bound
  // after being taken out of the controller.
  const {history, tab, movements, load} = transactionHistory()
  if (tab === 'ambrel') return <Charges drawn={drawn} />
  // An unknown programme is treated like code 5 and gets the list, so the invitation appears just
  // for a known other code. This check comes before `Loaded`, so the card doesn't wait for the
  // history.
  if (tab === 'point' && ![5, undefined].includes(userDataState.current.fidelidadAsociada.CodigoTipoFidelidad))
    return <LoyaltyPreAwarenessCard />
  return (
    <Loaded of={history} text={failureText} placeholder={<HistoryPlaceholder />}>
      {() =>
        tab === 'point' ? (
          <HistoryList
            of={movements}
            reload={load}
            drawn={drawn}
            keyOf={movement => movement.codigoEmpresa_codigoTx}
            row={movement => <PointsMovementTile movement={movement} />}
          />
        ) : (
          <Purchases drawn={drawn} />
        )
      }
    </Loaded>
  )
})

const Purchases = observer(function Purchases({drawn}: {drawn: number}) {
  // While it is observed, this computed value stays the same object until the data, month or a
  // rating changes. Drawing more rows therefore doesn't run the effect below again.
  const {purchases, load} = transactionHistory()
  // Only here the user sees how their payments have ended, and not while they look at their points.
  useEffect(() => void endSeenPayments((purchases?.entries ?? []).map(({codigoTx}) => codigoTx)), [purchases])
  return (
    <HistoryList
      of={purchases}
      reload={load}
      drawn={drawn}
      keyOf={purchase => purchase.codigoTx}
      row={purchase => <PurchaseReceiptTile purchase={purchase} />}
    />
  )
})

/** Loads the charges when their tab opens. */
const Charges = observer(function Charges({drawn}: {drawn: number}) {
  // `in` is a reserved word and can't name a variable, hence the new name.
  const {charges, complaint, in: inMonth} = chargingHistory()
  useFresh(charges.load)
  return (
    <Loaded of={charges} title="Error obteniendo datos" text={complaint} placeholder={<HistoryPlaceholder />}>
      {() => (
        <HistoryList
          of={inMonth(transactionHistory().month)}
          reload={charges.load}
          drawn={drawn}
          keyOf={charge => charge.transaccionId}
          row={charge => <ChargeTile charge={charge} />}
        />
      )}
    </Loaded>
  )
})

const failureText =
  '😕 Lo sentimos ha ocurrido un error obteniendo los datos de tu historial de transacciones, por favor revisa tu conexión'

const styles = StyleSheet.create({
  page: {flex: 1},
  single: {marginHorizontal: 10, paddingBottom: 10},
  list: {paddingHorizontal: 16, paddingBottom: 24, rowGap: 12},
  placeholder: {flex: 1, marginHorizontal: 16, marginBottom: 15, borderRadius: 18, backgroundColor: '#0000000F'},
})
