import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {PageScroll} from '@/design/lists/PageScroll'
import {Loadable} from '@/design/loading/Loadable'
import {Outdated} from '@/design/loading/Outdated'
import {useLoadable, useReturn} from '@/design/loading/useLoadable'
import {hairline, kitWhite} from '@/design/palette'
import {usePage} from '@/design/pageHandle'
import {Screen} from '@/design/Screen'
import {Tabs} from '@/design/controls/Tabs'
import {catalogueChanged, getStationDetails, initDBs, ownCompany, type AnyStation} from '../data'
import {showMapUnavailableAlert} from '../mapAlert'
import {ElectroDetailView} from './ElectroDetailView'
import {FavoriteButton} from './FavoriteButton'
import {StationDetailHeader} from './StationDetailHeader'
import {CompetitorTabView, FuelTabView, StoreServicesTabView} from './tabs'
import {WorldType} from '@/values/enumerations'

type Props = {route: {params: {station: AnyStation}}}

const views: Record<number, typeof FuelTabView | undefined> = {
  [WorldType.gasStation]: FuelTabView,
  [WorldType.food]: StoreServicesTabView,
  [WorldType.electromobility]: ElectroDetailView,
}

/** A station with a tab for each business of its site: fuels, store and chargers. */
export const StationDetailPage = observer(function StationDetailPage({route: {params}}: Props) {
  const {station} = params
  const details = useDetails(station)
  const catalogue = useCatalogue()
  const isOwn = station.company === ownCompany
  const tabs = isOwn && details ? details.tabs.filter(({businessCode}) => views[businessCode]) : []
  const [shown, setShown] = useState({business: station.businessCode, visit: 0})
  // Until the tabs are loaded, the page shows the business for which it was opened.
  const isThere = !details || tabs.some(({businessCode}) => businessCode === shown.business)
  const business = isThere ? shown.business : (tabs[0]?.businessCode ?? 0)
  const TabView = isOwn ? views[business] : CompetitorTabView
  return (
    <Screen scrolls={false} margin={0} action={isOwn && <FavoriteButton station={station} />}>
      <PageScroll stickyHeaderIndices={[1]} contentContainerStyle={styles.page}>
        <View>
          <View style={styles.outdated}>
            <Outdated of={catalogue} text="No pudimos actualizar la estación. Los precios pueden haber cambiado." />
          </View>
          <StationDetailHeader station={station} hours={details?.hours} />
        </View>
        <View style={styles.tabs}>
          {tabs.length > 1 ? (
            <Tabs
              tabs={tabs.map(({name, businessCode}) => ({key: businessCode, label: name}))}
              chosen={business}
              // A tap on the open tab reloads it.
              onChoose={business => setShown({business, visit: shown.visit + 1})}
            />
          ) : (
            <View style={styles.line} />
          )}
        </View>
        <View style={styles.tab}>{TabView && <TabView key={`${business} ${shown.visit}`} station={station} />}</View>
      </PageScroll>
    </Screen>
  )
})

/** Loads the tabs and opening hours, and again after a new catalogue. Closes the page if they can't be loaded. */
function useDetails(station: AnyStation) {
  const {value, hasFailed, load} = useLoadable(() => getStationDetails(station))
  useEffect(() => catalogueChanged.add(load), [load])
  const isMissing = hasFailed && !value
  const page = usePage()
  useEffect(() => {
    if (!isMissing) return
    let isHere = true
    void showMapUnavailableAlert('Upps! Lo sentimos', 'No podemos navegar al detalle de la estación').then(
      () => isHere && page.close(),
    )
    return () => void (isHere = false)
  }, [isMissing, page])
  return value
}

/**
 * Reloads the catalogue for a user who comes back after a while. Not when the page opens, because the map has just
 * loaded it.
 */
function useCatalogue() {
  const [catalogue] = useState(() => new Loadable(async () => (await initDBs()) !== 'none'))
  useReturn(catalogue.load)
  return catalogue
}

const styles = StyleSheet.create({
  outdated: {paddingHorizontal: 24},
  page: {paddingBottom: 36},
  tabs: {paddingHorizontal: 24, backgroundColor: kitWhite},
  line: {height: 1, backgroundColor: hairline},
  tab: {paddingHorizontal: 24, paddingTop: 24},
})
