import {observer} from 'mobx-react-lite'
import {useEffect, useRef} from 'react'
import {StyleSheet, View} from 'react-native'
import {BannerCarousel} from '../../design/lists/BannerCarousel'
import {Motion} from '../../design/motion/Motion'
import {Retry} from '../../design/notices/Retry'
import {kitDisabledFill} from '../../design/palette'
import {PullToRefresh} from '../../design/lists/PullToRefresh'
import {useGrowingList} from '../../design/lists/useGrowingList'
import {Screen} from '../../design/Screen'
import {scaledText} from '../../design/screen'
import {SummaryCardView} from '../../design/purchases/SummaryCard'
import {userDataState} from '../../session/appState'
import {ChargeTile} from './ChargeTile'
import {chargingHistory} from './ChargingHistoryController'
import {HistoryList} from './HistoryList'
import {HistoryMonthBar} from './HistoryMonthBar'
import {HistoryTabs} from './HistoryTabs'
import {LoyaltyPreAwarenessCard} from './LoyaltyPreAwarenessCard'
import {PointsMovementTile} from './PointsMovementTile'
import {PurchaseReceiptTile} from './PurchaseReceiptTile'
import {transactionHistory} from './TransactionHistoryController'

export const TransactionHistoryScreen = observer(function TransactionHistoryScreen() {
  const history = transactionHistory()
  const charging = chargingHistory()
  const {drawn, follow} = useGrowingList()
  useEffect(() => void history.load(), [history])
  const isOnCharges = history.tab === 'ambrel'
  const hasAsked = useRef(false)
  useEffect(() => {
    // Once a visit, and only for who looks at them.
    if (!isOnCharges || (hasAsked.current && !charging.hasFailed)) return
    hasAsked.current = true
    void charging.load()
  }, [isOnCharges, charging])

  const entries = isOnCharges ? charging.in(history.month) : history.entries
  return (
    <Screen title="Historial de transacciones" scrolls={false} margin={0} background={kitDisabledFill}>
      <HistoryMonthBar />
      <PullToRefresh
        onRefresh={isOnCharges ? charging.load : history.load}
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
  const {summaries, summaryCarousel, tab, month, hasFailed} = transactionHistory()
  if (tab === 'ambrel') {
    if (chargingHistory().hasFailed) return null
    return (
      <View style={[styles.single, {height: scaledText(160) - 20}]}>
        <SummaryCardView card={chargingHistory().summaryOf(month)} />
      </View>
    )
  }
  if (summaries ? !summaries.length : hasFailed) return null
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
  const {tab, month, purchases, movements, hasFailed, load} = transactionHistory()
  if (tab === 'ambrel') {
    const charging = chargingHistory()
    if (charging.hasFailed) return <Retry title="Error obteniendo datos" onPress={charging.load} />
    return (
      <HistoryList
        entries={charging.in(month)}
        drawn={drawn}
        keyOf={charge => charge.transaccionId}
        row={charge => <ChargeTile charge={charge} />}
      />
    )
  }
  if (hasFailed) return <Retry onPress={load} />
  if (tab === 'point') {
    if (userDataState.current.fidelidadAsociada.CodigoTipoFidelidad !== 5) return <LoyaltyPreAwarenessCard />
    return (
      <HistoryList
        entries={movements}
        drawn={drawn}
        keyOf={movement => movement.codigoEmpresa_codigoTx}
        row={movement => <PointsMovementTile movement={movement} />}
      />
    )
  }
  return (
    <HistoryList
      entries={purchases}
      drawn={drawn}
      keyOf={purchase => purchase.codigoTx}
      row={purchase => <PurchaseReceiptTile purchase={purchase} />}
    />
  )
})

const styles = StyleSheet.create({
  page: {flex: 1},
  single: {marginHorizontal: 10, paddingBottom: 10},
  list: {paddingBottom: 24},
  placeholder: {flex: 1, marginHorizontal: 16, marginBottom: 15, borderRadius: 18, backgroundColor: '#0000000F'},
})
