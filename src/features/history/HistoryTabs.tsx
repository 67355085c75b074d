import {observer} from 'mobx-react-lite'
import {ScrollView, StyleSheet, Text} from 'react-native'
import {kitCardBorder, kitGreyText, kitNavy, kitWhite} from '../../design/palette'
import {Picture} from '../../design/Picture'
import {Tap} from '../../design/Tap'
import {buildTextStyle} from '../../design/text'
import {firebaseGenericTag} from '../../platform/analytics'
import {appRemoteSettings} from '../../session/remoteSettings'
import type {TabCode} from '../../values/enumerations'
import {loyaltyName} from './events'
import {transactionHistory} from './TransactionHistoryController'

const tabs: {kind: TabCode; name: string; icon: string}[] = [
  {kind: 'transaction', name: 'Compras', icon: 'usd'},
  {kind: 'point', name: 'Puntos', icon: 'star'},
  {kind: 'ambrel', name: 'Orvel Ambrel', icon: 'flash'},
]

export const HistoryTabs = observer(function HistoryTabs() {
  const history = transactionHistory()
  const offered = appRemoteSettings.evHistoryChip ? tabs : tabs.filter(({kind}) => kind !== 'ambrel')
  const choose = (kind: TabCode) => {
    if (kind === 'point') firebaseGenericTag('visualizacion_historial_puntos', {tipo_fidelidad: loyaltyName()})
    history.chooseTab(kind)
  }
  return (
    <ScrollView
      horizontal
      role="tablist"
      showsHorizontalScrollIndicator={false}
      style={styles.row}
      contentContainerStyle={styles.tabs}
    >
      {offered.map(({kind, name, icon}) => {
        const isOn = history.tab === kind
        return (
          <Tap
            key={kind}
            role="tab"
            selected={isOn}
            onPress={() => choose(kind)}
            style={[styles.tab, isOn && styles.on]}
          >
            <Picture name={`${icon}_${isOn ? 'enabled' : 'disabled'}.svg`} width={20} height={20} />
            <Text style={buildTextStyle({color: isOn ? kitNavy : kitGreyText, size: 14, weight: isOn ? 500 : 400})}>
              {name}
            </Text>
          </Tap>
        )
      })}
    </ScrollView>
  )
})

const styles = StyleSheet.create({
  row: {flexGrow: 0},
  tabs: {columnGap: 6, paddingHorizontal: 16, paddingVertical: 12},
  tab: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 6,
    paddingHorizontal: 10,
    paddingVertical: 8,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 20,
    backgroundColor: kitWhite,
  },
  on: {borderColor: kitNavy},
})
