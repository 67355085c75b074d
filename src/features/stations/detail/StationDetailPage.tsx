import {useState} from 'react'
import {ScrollView, StyleSheet, View} from 'react-native'
import {hairline, kitWhite} from '../../../design/palette'
import {Screen} from '../../../design/Screen'
import {Tabs} from '../../../design/controls/Tabs'
import {ownCompany, type AnyStation, type StationDetails} from '../data'
import {ElectroDetailView} from './ElectroDetailView'
import {FavoriteButton} from './FavoriteButton'
import {StationDetailHeader} from './StationDetailHeader'
import {CompetitorTabView, FuelTabView, StoreServicesTabView} from './tabs'
import {WorldType} from '../../../values/enumerations'

type Props = {route: {params: {station: AnyStation; details: StationDetails}}}

const views: Record<number, typeof FuelTabView | undefined> = {
  [WorldType.gasStation]: FuelTabView,
  [WorldType.food]: StoreServicesTabView,
  [WorldType.electromobility]: ElectroDetailView,
}

/** One station with all that its site has: fuels, store and chargers, each under a tab of its own. */
export function StationDetailPage({route: {params}}: Props) {
  const {station, details} = params
  const isOwn = station.company === ownCompany
  const tabs = isOwn ? details.tabs.filter(({businessCode}) => views[businessCode]) : []
  const [shown, setShown] = useState({
    index: Math.max(
      0,
      tabs.findIndex(({businessCode}) => businessCode === station.businessCode),
    ),
    visit: 0,
  })
  const TabView = isOwn ? views[tabs[shown.index]?.businessCode ?? 0] : CompetitorTabView
  return (
    <Screen scrolls={false} margin={0} action={isOwn && <FavoriteButton station={station} />}>
      <ScrollView stickyHeaderIndices={[1]} contentContainerStyle={styles.page}>
        <StationDetailHeader station={station} hours={details.hours} />
        <View style={styles.tabs}>
          {tabs.length > 1 ? (
            <Tabs
              tabs={tabs.map(({name}, key) => ({key, label: name}))}
              chosen={shown.index}
              // Whoever taps a tab again wants it fresh.
              onChoose={index => setShown({index, visit: shown.visit + 1})}
            />
          ) : (
            <View style={styles.line} />
          )}
        </View>
        <View style={styles.tab}>{TabView && <TabView key={shown.visit} station={station} />}</View>
      </ScrollView>
    </Screen>
  )
}

const styles = StyleSheet.create({
  page: {paddingBottom: 36},
  tabs: {paddingHorizontal: 24, backgroundColor: kitWhite},
  line: {height: 1, backgroundColor: hairline},
  tab: {paddingHorizontal: 24, paddingTop: 24},
})
