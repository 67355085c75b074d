import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {Retry} from '../../design/notices/Retry'
import {OrvelLoader} from '../../design/OrvelLoader'
import {Screen} from '../../design/Screen'
import {HomeEnergyDashboard} from './dashboard/HomeEnergyDashboard'
import {homeEnergy} from './HomeEnergyStore'
import {HomeEnergyOnboardingPage} from './onboarding/HomeEnergyOnboardingPage'

/** Whoever has a home with panels sees it; everybody else what that would be like. */
export const HomeEnergyScreen = observer(function HomeEnergyScreen() {
  const store = homeEnergy()
  useEffect(() => void store.loadLocations(), [store])
  if (store.currentLocation) return <HomeEnergyDashboard location={store.currentLocation} />
  if (store.locations) return <HomeEnergyOnboardingPage />
  return (
    <Screen contentStyle={{alignItems: 'center', justifyContent: 'center'}}>
      {store.areLocationsMissing ? <Retry onPress={store.loadLocations} /> : <OrvelLoader size={64} />}
    </Screen>
  )
})
