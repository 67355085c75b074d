/*
 * Decides whether the user sees the onboarding or the home of Brio, and lays out that home.
 * `BrioScreen` starts loading the alliances and makes the choice from `isOutsideBrio` and whether
 * the page is in front. `BrioHome` then stacks the points, launchers, benefits, activity,
 * alliances and programme card in one page with pull to refresh. The alliances store is shared:
 * `BrioScreen` fills it, and `LauncherStrip` reads it to decide whether to offer that tile.
 */
import {useIsFocused} from '@react-navigation/native'
import {observer} from 'mobx-react-lite'
import {useContext, useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {Heading} from '@/design/Heading'
import {BackControl} from '@/design/controls/BackControl'
import {CardRow} from '@/design/lists/CardRow'
import {usePeek} from '@/design/lists/usePeek'
import {NetworkImage} from '@/design/NetworkImage'
import {closeRoute, openRoute} from '@/design/navigation'
import {OrvelLoader} from '@/design/OrvelLoader'
import {LightStatusBar} from '@/design/overlays/LightStatusBar'
import {useContentName} from '@/design/pageContent'
import {kitBlue, kitNavyText, kitSurfaceBlue, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PullToRefresh} from '@/design/lists/PullToRefresh'
import {useAfterFirstRender} from '@/design/lists/useAfterFirstRender'
import {Tap} from '@/design/Tap'
import {bodyTextStyle16, captionTextStyle12, subtitleTextStyle} from '@/design/text'
import {FirebaseTagEvents} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {refreshHome} from '@/session/home'
import {inPoints} from '@/values/thousands'
import {ActivitySection} from '../activity/ActivitySection'
import {alliances} from '../alliances/AlliancesStore'
import {AlliancesSection} from '../alliances/AlliancesSection'
import {logBrioButtonClick, logBrioCardClick} from '../brioEvents'
import {isOutsideBrio, programmeCode} from '../membership'
import {BenefitsSection} from './BenefitsSection'
import {brioImage} from './brioImages'
import {BrioOnboarding} from './onboarding/BrioOnboarding'
import {openProgrammeTypes} from './openProgrammeTypes'
import {ProgrammeCard} from './ProgrammeCard'

/** The home of the Brio programme. Users outside Brio are asked to join first. */
export const BrioScreen = observer(function BrioScreen() {
  // Runs once per mount, so coming back from a page on top neither logs the access again nor
  // reloads the alliances.
  useEffect(() => {
    logBrioButtonClick('gen_boton_acceso_brio', 'gen')
    void alliances().load()
  }, [])
  // Users leave Brio on a page on top of this one, which must not ask them to join again below it.
  const isInFront = useIsFocused()
  // Remembers that the onboarding is already showing, so it stays in place when another page
  // covers it.
  const [isAsked, setAsked] = useState(false)
  // A user who leaves Brio on a covering page gives `true && (false || false)`, so nothing is
  // asked yet. Back in front it becomes `true && (false || true)`, and the onboarding appears.
  // After joining, the first operand is false and the memory is cleared.
  const asks = isOutsideBrio() && (isAsked || isInFront)
  // Setting state while rendering makes React render again at once. The comparison ends this after
  // one extra pass, because `asks` comes out the same with the new `isAsked`.
  if (asks !== isAsked) setAsked(asks)
  // As a hook, this has to stay above the early return below.
  useContentName(asks ? 'onboarding' : 'home')
  if (asks) return <BrioOnboarding onClose={closeRoute} />
  // The third case renders nothing: the user is outside Brio, but this page is still covered.
  return !isOutsideBrio() && <BrioHome />
})

/** Opens the catalogue and updates the balance of points. */
function openCatalogue() {
  // Not awaited, so the catalogue opens without waiting for the network.
  void refreshHome()
  openRoute('/catalog')
}

/**
 * Maps the `way` that `ActivitySection` passes to `open` to a page.
 */
const ways = {
  missions: () => openRoute('/missions'),
  catalogue: openCatalogue,
  coupons: () => openRoute('/coupons'),
}

/**
 * Its state lasts only while `BrioScreen` keeps it mounted, so a user who leaves Brio and joins
 * again logs a new view of the home.
 */
const BrioHome = observer(function BrioHome() {
  // The fallbacks give insets of 0 when there is no safe area provider above.
  const {top = 0, bottom = 0} = useContext(SafeAreaInsetsContext) ?? {}
  // Users who join Brio on a page on top of this one may return to the app's home without seeing it.
  const isInFront = useIsFocused()
  // Turns true the first time the page is in front and never goes back.
  const [isSeen, setSeen] = useState(isInFront)
  if (isInFront && !isSeen) setSeen(true)
  // Logs one view per mount. If the page mounts covered, the effect first runs with false and logs
  // nothing, then runs again when `isSeen` changes; later changes of focus leave it alone.
  useEffect(() => {
    if (isSeen) FirebaseTagEvents.logScreenView(80, '/brio_home', 'Brio - Home', 'brio')
  }, [isSeen])
  // Holds back the alliances and the programme card so that the first render has less to draw.
  const isAfterFirstRender = useAfterFirstRender()
  const changeProgramme = () => {
    logBrioCardClick('brio_card_programa_cambiar')
    // The result is returned so that it reaches the busy guard in `ProgrammeCard`.
    return openProgrammeTypes()
  }
  // The back control is outside the scrolling part and comes after it, so it stays in place and is
  // drawn on top. A bottom inset of 34 gives the page a padding of 87.
  return (
    <View style={styles.screen}>
      <LightStatusBar />
      <PullToRefresh onRefresh={refreshHome} contentContainerStyle={[styles.page, {paddingBottom: 53 + bottom}]}>
        <Header />
        <LauncherStrip />
        <BenefitsSection />
        <ActivitySection title="Actividad" weight={700} open={way => ways[way]()} />
        {isAfterFirstRender && (
          <>
            <AlliancesSection />
            {programmeCode() !== undefined && (
              <View style={styles.programme}>
                <Heading size={14}>Programa activo</Heading>
                <ProgrammeCard
                  icon="icon_cupones_brio.svg"
                  name="Brio Orvel"
                  about="Programa de beneficios"
                  onChange={changeProgramme}
                />
              </View>
            )}
          </>
        )}
      </PullToRefresh>
      <View style={[styles.back, {top: top + 12}]}>
        <BackControl on="picture" />
      </View>
    </View>
  )
})

const Header = observer(function Header() {
  const open = () => {
    openCatalogue()
    logBrioButtonClick('brio_boton_brioHome_puntosBrio')
  }
  // The picture comes first and fills the header, so the points are drawn over it. While it loads
  // and after a failure the background is `kitBlue`, which keeps the white text readable.
  return (
    <View style={styles.header}>
      <NetworkImage
        url={brioImage('apporvel_header_home_brio.png')}
        loading={
          <View style={styles.loading}>
            <OrvelLoader size={32} />
          </View>
        }
        failure={<View />}
        style={StyleSheet.absoluteFill}
      />
      <View style={styles.points}>
        <Picture name="icon_logo_brio_sub_home.svg" height={32} />
        <Tap onPress={open} reach={8} style={styles.line}>
          <Text style={bodyTextStyle16(kitWhite)}>
            Tienes{' '}
            <Text
              style={subtitleTextStyle({color: kitWhite})}
            >{`${inPoints(userDataState.current.saldoPuntosOrvel)} Brio`}</Text>
          </Text>
          <Picture name="chevron_right.svg" width={16} height={16} color={kitWhite} />
        </Tap>
      </View>
    </View>
  )
})

/**
 * `icon` and `click` are only parts of names: 'catalog' becomes
 * `icon_launcher_home_brio_catalog.svg`, and 'catalogoBrio' becomes
 * `brio_boton_launcher_catalogoBrio`.
 */
type Launcher = {
  title: string
  icon: string
  route: '/catalog' | '/brio/alianzas' | '/promotions' | '/coupons' | '/missions' | '/ayuda'
  click: string
}

/**
 * Tiles appear in this order. Titles are also the React keys, so two entries must not share one.
 */
const launchers: Launcher[] = [
  {title: 'Catálogo Brio', icon: 'catalog', route: '/catalog', click: 'catalogoBrio'},
  {title: 'Alianzas', icon: 'alliance', route: '/brio/alianzas', click: 'alianzasBrio'},
  {title: 'Promociones', icon: 'promotions', route: '/promotions', click: 'promociones'},
  {title: 'Cupones Brio', icon: 'coupons', route: '/coupons', click: 'cuponesBrio'},
  {title: 'Misiones Brio', icon: 'missions', route: '/missions', click: 'misionesBrio'},
  {title: 'Ayuda', icon: 'help', route: '/ayuda', click: 'ayuda'},
]

const LauncherStrip = observer(function LauncherStrip() {
  const peek = usePeek(styles.launchers)
  // Until the store has kinds, the strip shows five tiles instead of six, leaving out the
  // alliances.
  const hasAlliances = alliances().kinds.length > 0
  return (
    <CardRow {...peek}>
      {launchers
        .filter(({route}) => hasAlliances || route !== '/brio/alianzas')
        .map(({title, icon, route, click}) => (
          <Tap
            key={title}
            onPress={() => {
              openRoute(route)
              logBrioButtonClick(`brio_boton_launcher_${click}`)
            }}
            style={styles.launcher}
          >
            <Picture name={`icon_launcher_home_brio_${icon}.svg`} width={40} height={40} />
            <Text numberOfLines={1} style={[captionTextStyle12(kitNavyText), styles.label]}>
              {title}
            </Text>
          </Tap>
        ))}
    </CardRow>
  )
})

/**
 * By these sizes six launchers need 6 × 104 + 5 × 6 + 2 × 16 = 686, more than a phone's usual
 * width in portrait.
 */
const styles = StyleSheet.create({
  screen: {flex: 1, backgroundColor: kitSurfaceBlue},
  page: {rowGap: 24},
  back: {position: 'absolute', left: 16},
  header: {height: 220, justifyContent: 'flex-end', backgroundColor: kitBlue},
  loading: {flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: kitBlue},
  points: {marginLeft: 16, marginBottom: 32, rowGap: 8, alignItems: 'flex-start'},
  line: {flexDirection: 'row', alignItems: 'center', columnGap: 4},
  launchers: {paddingHorizontal: 16, columnGap: 6},
  launcher: {
    width: 104,
    height: 90,
    alignItems: 'center',
    justifyContent: 'space-evenly',
    padding: 8,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  label: {textAlign: 'center'},
  programme: {marginHorizontal: 16, rowGap: 12},
})
