/*
 * Decides between the introduction and the home from a stored flag, and starts loading the map's
 * points and the banners in the meantime. Neither load is awaited, so the page does not wait for
 * them.
 */
import {useEffect, useState} from 'react'
import {useContentName} from '@/design/pageContent'
import {AmplitudService, courierLogScreenView} from '@/platform/analytics'
import {log} from '@/platform/log'
import {preferences} from '@/platform/preferences'
import {tagCourierLaunch} from '../courierEvents'
import {courierBanners} from './CourierBanners'
import {CourierHomeScreen} from './CourierHomeScreen'
import {CourierOnboardingScreen} from './CourierOnboardingScreen'

const introducedKey = 'kNimboOnboardingPage'

/** The courier's first page, with an introduction the first time. */
export function CourierScreen({route}: {route: {params?: {isIntroduced: true}}}) {
  // Kept, because the way back from other pages drops the parameters.
  const [isByLink] = useState(!!route.params?.isIntroduced)
  // Undefined means that the flag is not read yet, and nothing is drawn, so the wrong page does
  // not flash up. A link starts at true.
  const [isIntroduced, setIsIntroduced] = useState<boolean | undefined>(isByLink || undefined)
  useEffect(() => {
    void preparePoints()
    void courierBanners().load()
    // An opening by link neither reads nor writes the flag, so the introduction still comes at the
    // next ordinary opening.
    if (isByLink) return
    tagCourierLaunch()
    void preferences.read(introducedKey).then(value => {
      setIsIntroduced(value === 'true')
      if (value !== 'true') introduce()
    })
  }, [isByLink])
  useContentName(isIntroduced === false ? 'onboarding' : 'home')
  if (isIntroduced === undefined) return null
  if (isIntroduced) return <CourierHomeScreen />
  return <CourierOnboardingScreen onContinue={() => setIsIntroduced(true)} />
}

/** Loads the latest points early, for the map. */
const preparePoints = () =>
  import('../points/screens').then(
    ({syncNimboPoints}) => syncNimboPoints(),
    error => log.debug('[preparePoints] error ', error),
  )

/**
 * The flag is written as soon as the introduction is due, not at "Continuar", so leaving it
 * halfway also counts as seen.
 */
function introduce() {
  void preferences.write(introducedKey, 'true')
  AmplitudService.logEvent('verOnbaordingNimbo')
  courierLogScreenView(295, '/nimExp_onboardingNimbo', 'Nimbo Express - Onboarding', 'nimExp')
}
