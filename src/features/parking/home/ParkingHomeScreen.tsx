/*
 * Renders parking's home as one scrolling page with two tabs, the user's cars and their past
 * movements. The chosen tab lives in the parkingHome() store, so a tap on the tab bar and a
 * sideways swipe both end in showTab, and the observer redraws. The tab is also the key of the
 * scroll view, so each change of tab mounts a new one. Scroll events go to the growing list, whose
 * drawn count limits the rows of the movements tab.
 */
import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {PanResponder, StyleSheet, View} from 'react-native'
import {kitBlue} from '@/design/palette'
import {Outdated} from '@/design/loading/Outdated'
import {useReturn} from '@/design/loading/useLoadable'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tabs} from '@/design/controls/Tabs'
import {Tap} from '@/design/Tap'
import {PageScroll} from '@/design/lists/PageScroll'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {leaveService} from '@/session/home'
import {fetchHelpCenterArticles} from '@/features/help'
import {logHomeTap} from '../parkingEvents'
import {parkingHome} from '../ParkingHome'
import {refreshParkingHome} from '../start/loadParkingHome'
import {ParkingCarsTab} from './ParkingCarsTab'
import {ParkingMovementsTab} from './ParkingMovementsTab'

const tabs = [
  {key: 'cars', label: 'Mis autos'},
  {key: 'movements', label: 'Últimos movimientos'},
] as const

export const ParkingHomeScreen = observer(function ParkingHomeScreen() {
  const {account, tab, showTab} = parkingHome()
  useReturn(refreshParkingHome)
  const {drawn, follow} = useGrowingList()
  const choose = (key: typeof tab) => {
    if (key === 'movements') logHomeTap('Últimos Movimientos')
    showTab(key)
  }
  // Built once in the state initialiser, so a redraw in mid-swipe doesn't replace the responder
  // that tracks the gesture.
  const [swipe] = useState(() =>
    PanResponder.create({
      // Over 20 points sideways and more than twice the vertical distance: dx 30 with dy 10 is a
      // swipe, dx 30 with dy 20 remains a scroll.
      onMoveShouldSetPanResponder: (_, {dx, dy}) => Math.abs(dx) > 20 && Math.abs(dx) > Math.abs(dy) * 2,
      onPanResponderRelease: (_, {dx}) => showTab(dx < 0 ? 'movements' : 'cars'),
    }),
  )
  const openHelp = () => {
    logHomeTap('Centro Ayuda')
    fetchHelpCenterArticles()
  }
  return (
    <Screen
      title="Parking digital"
      onBack={leaveService}
      scrolls={false}
      margin={0}
      action={
        <Tap onPress={openHelp} label="Centro de ayuda" reach={12}>
          <Picture name="help_icon.svg" width={24} height={24} color={kitBlue} />
        </Tap>
      }
    >
      <Tabs tabs={tabs} chosen={tab} onChoose={choose} />
      <PageScroll
        key={tab}
        onScroll={event => follow(event, parkingHome().user?.movements?.length ?? 0)}
        contentContainerStyle={styles.content}
      >
        <View {...swipe.panHandlers} style={styles.page}>
          <Outdated of={account} />
          {tab === 'cars' ? <ParkingCarsTab /> : <ParkingMovementsTab drawn={drawn} />}
        </View>
      </PageScroll>
    </Screen>
  )
})

const styles = StyleSheet.create({
  content: {flexGrow: 1},
  // Vertical touches scroll the page; horizontal ones change the tab.
  page: {flexGrow: 1, padding: 24, rowGap: 24, touchAction: 'pan-y'} as object,
})
