import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, View, type NativeScrollEvent, type NativeSyntheticEvent} from 'react-native'
import {BannerCarousel} from '../../design/BannerCarousel'
import {Motion} from '../../design/Motion'
import {OrvelButton} from '../../design/OrvelButton'
import {kitDisabledFill} from '../../design/palette'
import {PullToRefresh} from '../../design/PullToRefresh'
import {Screen} from '../../design/Screen'
import {scaledText} from '../../design/screen'
import {SummaryCardView, summaryDots} from '../../design/SummaryCard'
import {userDataState} from '../../session/appState'
import {HistoryList} from './HistoryList'
import {HistoryMonthBar} from './HistoryMonthBar'
import {HistoryTabs} from './HistoryTabs'
import {LoyaltyPreAwarenessCard} from './LoyaltyPreAwarenessCard'
import {PointsMovementTile} from './PointsMovementTile'
import {PurchaseReceiptTile} from './PurchaseReceiptTile'
import {transactionHistory} from './TransactionHistoryController'

/** More rows are drawn long before the person reaches them. */
const rowsAtOnce = 20
const ahead = 800

export const TransactionHistoryScreen = observer(function TransactionHistoryScreen() {
  const history = transactionHistory()
  const [drawn, setDrawn] = useState(rowsAtOnce)
  useEffect(() => void history.load(), [history])

  const drawWhatComes = ({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) => {
    const {contentOffset, layoutMeasurement, contentSize} = nativeEvent
    const isNearEnd = contentOffset.y + layoutMeasurement.height + ahead > contentSize.height
    if (isNearEnd && drawn < history.entryCount) setDrawn(drawn + rowsAtOnce)
  }

  return (
    <Screen title="Historial de transacciones" scrolls={false} margin={0} background={kitDisabledFill}>
      <HistoryMonthBar />
      <PullToRefresh onRefresh={history.load} onScroll={drawWhatComes} scrollEventThrottle={32} style={styles.page}>
        <SpendingSummaryCarousel />
        <HistoryTabs />
        <Motion key={history.tab} frames={[{opacity: 0}, {opacity: 1}]} ms={400} style={styles.list}>
          {history.hasFailed ? <TryAgain /> : <TabPage drawn={drawn} />}
        </Motion>
      </PullToRefresh>
    </Screen>
  )
})

const SpendingSummaryCarousel = observer(function SpendingSummaryCarousel() {
  const {summaries, summaryCarousel} = transactionHistory()
  if (summaries?.length === 0) return null
  return (
    <View style={{height: scaledText(160) - 20}}>
      {summaries ? (
        <BannerCarousel
          itemCount={summaries.length}
          itemBuilder={index => <SummaryCardView card={summaries[index]!} />}
          viewportFraction={0.95}
          controller={summaryCarousel}
          indicator={summaryDots}
          indicatorBelow
        />
      ) : (
        <View style={styles.placeholder} />
      )}
    </View>
  )
})

const TabPage = observer(function TabPage({drawn}: {drawn: number}) {
  const {tab, purchases, movements} = transactionHistory()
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

function TryAgain() {
  return (
    <View style={styles.again}>
      <OrvelButton label="Reintentar" height={48} onPressed={transactionHistory().load} />
    </View>
  )
}

const styles = StyleSheet.create({
  page: {flex: 1},
  list: {paddingBottom: 24},
  placeholder: {flex: 1, marginHorizontal: 16, marginBottom: 15, borderRadius: 18, backgroundColor: '#0000000F'},
  again: {alignItems: 'center', paddingVertical: 32},
})
