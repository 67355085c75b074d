/*
 * Draws the chips that switch the history between purchases, points and charges, reading the
 * chosen tab from the shared controller and writing it back there, so that the page and the chips
 * follow one value.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet} from 'react-native'
import {ChoiceChip} from '@/design/controls/ChoiceChip'
import {CardRow} from '@/design/lists/CardRow'
import {firebaseGenericTag} from '@/platform/analytics'
import {appRemoteSettings} from '@/session/remoteSettings'
import type {TabCode} from '@/values/enumerations'
import {loyaltyName} from './events'
import {transactionHistory} from './TransactionHistoryController'

const tabs: {kind: TabCode; name: string; icon: string}[] = [
  {kind: 'transaction', name: 'Compras', icon: 'usd'},
  {kind: 'point', name: 'Puntos', icon: 'star'},
  {kind: 'ambrel', name: 'Orvel Ambrel', icon: 'flash'},
]

export const HistoryTabs = observer(function HistoryTabs() {
  const history = transactionHistory()
  // The setting decides just whether the chip is drawn; it leaves `history.tab` as it is.
  const offered = appRemoteSettings.evHistoryChip ? tabs : tabs.filter(({kind}) => kind !== 'ambrel')
  const choose = (kind: TabCode) => {
    // Sent on a press of the chip, even if its tab is already open. A tab chosen through the route
    // goes straight to `chooseTab` and sends nothing.
    if (kind === 'point') firebaseGenericTag('visualizacion_historial_puntos', {tipo_fidelidad: loyaltyName()})
    history.chooseTab(kind)
  }
  return (
    <CardRow role="tablist" style={styles.row} contentContainerStyle={styles.tabs}>
      {offered.map(({kind, name, icon}) => (
        <ChoiceChip
          key={kind}
          role="tab"
          label={name}
          icon={`${icon}_${history.tab === kind ? 'enabled' : 'disabled'}.svg`}
          isFilter
          isOn={history.tab === kind}
          onPress={() => choose(kind)}
        />
      ))}
    </CardRow>
  )
})

const styles = StyleSheet.create({
  row: {flexGrow: 0},
  tabs: {columnGap: 6, paddingHorizontal: 16, paddingVertical: 12},
})
