/*
 * Chooses between the dashboard, the onboarding and a loading view by what the shared store knows
 * about the user's homes.
 */
import {observer} from 'mobx-react-lite'
import {Loaded} from '@/design/loading/Loaded'
import {useFresh} from '@/design/loading/useLoadable'
import {Screen} from '@/design/Screen'
import {HomeEnergyDashboard} from './dashboard/HomeEnergyDashboard'
import {homeEnergy} from './HomeEnergyStore'
import {HomeEnergyOnboardingPage} from './onboarding/HomeEnergyOnboardingPage'

/** The dashboard for users with a registered home, and the onboarding for others. */
export const HomeEnergyScreen = observer(function HomeEnergyScreen() {
  const {homes, currentLocation} = homeEnergy()
  useFresh(homes.load)
  // The key remounts the dashboard when another home becomes the current one.
  if (currentLocation) return <HomeEnergyDashboard key={currentLocation.id} location={currentLocation} />
  // Reached with a loaded but empty list. Before the first answer `value` is `undefined`, which
  // leads to the loading view instead.
  if (homes.value) return <HomeEnergyOnboardingPage />
  return (
    <Screen contentStyle={{alignItems: 'center', justifyContent: 'center'}}>
      <Loaded of={homes}>{() => null}</Loaded>
    </Screen>
  )
})
