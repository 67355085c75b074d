import {observer} from 'mobx-react-lite'
import {useEffect, useRef, useState} from 'react'
import {
  StyleSheet,
  View,
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollView,
} from 'react-native'
import {PageScroll} from '@/design/lists/PageScroll'
import {Loadable} from '@/design/loading/Loadable'
import {Outdated} from '@/design/loading/Outdated'
import {useLoadable, useReturn} from '@/design/loading/useLoadable'
import {hairline, kitButtonBlue, kitWhite} from '@/design/palette'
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
import {uniqueKeys} from '@/values/repetitions'

const tabsHeight = 49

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
  // A site may have two stores.
  const keys = uniqueKeys(tabs, ({businessCode}) => String(businessCode))
  const [shown, setShown] = useState({tab: String(station.businessCode), visit: 0})
  const place = Math.max(0, keys.indexOf(shown.tab))
  const tab = keys[place] ?? shown.tab
  // Until the tabs are loaded, the page shows the business for which it was opened.
  const business = details ? tabs[place]?.businessCode : station.businessCode
  const TabView = isOwn ? views[business ?? 0] : CompetitorTabView
  const {page, header, tabHeight, openTab} = useTabsAtTop()
  return (
    <Screen scrolls={false} margin={0} action={isOwn && <FavoriteButton station={station} />}>
      <PageScroll {...page} stickyHeaderIndices={[1]}>
        <View {...header}>
          <View style={styles.outdated}>
            <Outdated of={catalogue} text="No pudimos actualizar la estación. Los precios pueden haber cambiado." />
          </View>
          <StationDetailHeader station={station} hours={details?.hours} />
        </View>
        <View style={styles.tabs}>
          {tabs.length > 1 ? (
            <Tabs
              tabs={tabs.map(({name}, index) => ({key: keys[index]!, label: name}))}
              chosen={tab}
              color={kitButtonBlue}
              // A tap on the open tab reloads it.
              onChoose={tab => {
                openTab()
                setShown({tab, visit: shown.visit + 1})
              }}
            />
          ) : (
            <View style={styles.line} />
          )}
        </View>
        <View style={[styles.tab, tabs.length > 1 && {minHeight: tabHeight}]}>
          {TabView && <TabView key={`${tab} ${shown.visit}`} station={station} />}
        </View>
      </PageScroll>
    </Screen>
  )
})

/**
 * Keeps the tab bar in its place when the user chooses a tab: the content below is always high enough for the bar to stay
 * at the top of the page, and the new tab is shown from its start.
 */
function useTabsAtTop() {
  const scroll = useRef<ScrollView>(null)
  const top = useRef(0)
  const headerHeight = useRef(0)
  const [height, setHeight] = useState(0)
  return {
    page: {
      ref: scroll,
      onScroll: ({nativeEvent}: NativeSyntheticEvent<NativeScrollEvent>) =>
        void (top.current = nativeEvent.contentOffset.y),
      onLayout: ({nativeEvent}: LayoutChangeEvent) => setHeight(nativeEvent.layout.height),
    },
    header: {onLayout: ({nativeEvent}: LayoutChangeEvent) => void (headerHeight.current = nativeEvent.layout.height)},
    tabHeight: height - tabsHeight,
    openTab() {
      if (top.current > headerHeight.current) scroll.current?.scrollTo({y: headerHeight.current, animated: false})
    },
  }
}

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
  tabs: {paddingHorizontal: 24, backgroundColor: kitWhite},
  line: {height: 1, backgroundColor: hairline},
  tab: {paddingHorizontal: 24, paddingTop: 24, paddingBottom: 36},
})
