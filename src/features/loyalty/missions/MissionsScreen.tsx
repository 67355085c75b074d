/*
 * Draws the missions page: the points balance, two tabs, and below them the running or the
 * completed missions, or a retry notice if the list could not be read. The data comes from
 * userDataState, and the parts that read it are observers, so a newly loaded record reaches them
 * without props. Both lists grow while the user scrolls: Page hands the scroll event to `follow`,
 * and `drawn` limits how many missions are rendered. A tap on a running mission opens its detail
 * page.
 */
import {observer} from 'mobx-react-lite'
import {useContext, useEffect, useState} from 'react'
import {StyleSheet, Text, View, type ScrollViewProps} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {Heading} from '@/design/Heading'
import {PageScroll} from '@/design/lists/PageScroll'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {BackControl} from '@/design/controls/BackControl'
import {Retry} from '@/design/notices/Retry'
import {BackGuard} from '@/design/overlays/BackGuard'
import {closeRoute, openRoute} from '@/design/navigation'
import {kitCardBorder, kitErrorRed, kitGreyText, kitNavyText, kitSurfaceBlue, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tabs} from '@/design/controls/Tabs'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, captionTextStyle12, mediumTextStyle, titleTextStyle16} from '@/design/text'
import {triggerInAppMessage} from '@/platform/services/inAppMessages'
import {userDataState} from '@/session/appState'
import {unknownList, type Mission} from '@/session/userData'
import {fetchUserRecord} from '@/session/userRecord'
import {formatDateEsCl} from '@/values/dates'
import {uniqueKeys} from '@/values/repetitions'
import {countOrDash} from '@/values/thousands'
import {capitaliseWords} from '@/values/words'
import {activeMissions} from '../activity/ActivitySection'
import {MissionProgressBar} from '../activity/MissionProgressBar'
import {isOutsideBrio} from '../membership'
import {askToJoinBrio} from '../programme/onboarding/askToJoinBrio'
import {MissionCountdownChip} from './MissionCountdownChip'
import {trackMissionsView} from './missionEvents'
import {byMonth, kindOf, lastDayOf, progressOf} from './missionKinds'
import {useEnds} from './useIsOver'

/**
 * The chosen tab lives only in the screen's state, so each new visit starts with the running
 * missions.
 */
type Tab = 'running' | 'completed'

const tabs: {key: Tab; label: string}[] = [
  {key: 'running', label: 'Mis misiones'},
  {key: 'completed', label: 'Completadas'},
]

export const MissionsScreen = observer(function MissionsScreen() {
  const [tab, setTab] = useState<Tab>('running')
  // Runs once when the page is mounted, so switching tabs neither triggers the in-app message
  // again nor logs another view.
  useEffect(() => {
    triggerInAppMessage('visualizacion_misiones')
    trackMissionsView()
  }, [])
  // `unknownList` is compared by identity: a copy of it would pass for a real list, and the user
  // would read that there are no missions. The check comes before the choice of the tab, so both
  // tabs offer the retry.
  return (
    <View style={styles.screen}>
      <BackGuard onBack={leaveMissionsPage} />
      <Header />
      <View style={styles.points}>
        <Text style={bodyTextStyle14(kitGreyText)}>Tus puntos Brio</Text>
        <View style={styles.balance}>
          <Picture name="lib/assets/brio_orvel_logo.png" height={20} />
          <Text style={titleTextStyle16(kitNavyText)}>{countOrDash(userDataState.current.saldoPuntosOrvel)}</Text>
        </View>
        {isOutsideBrio() && (
          <Text style={captionTextStyle12(kitErrorRed)}>
            Tu programa no permite la generación de misiones y beneficios de Brio Orvel. ¡Cámbiate ahora!
          </Text>
        )}
      </View>
      <Tabs tabs={tabs} chosen={tab} onChoose={setTab} />
      {userDataState.current.misiones === unknownList ? (
        <Page>
          <Retry title="No pudimos cargar tus misiones" onPress={() => fetchUserRecord()} />
        </Page>
      ) : tab === 'running' ? (
        <MissionsInProgress />
      ) : (
        <CompletedMissions />
      )}
    </View>
  )
})

/** Asks users whose programme has no missions to join Brio before the page closes. */
async function leaveMissionsPage() {
  // An unknown programme does not count as outside Brio, so the page then closes at once.
  if (!isOutsideBrio()) return closeRoute()
  // The page stays open beneath the question and closes afterwards whatever the answer is, as the
  // result is not looked at.
  await askToJoinBrio()
  closeRoute()
}

/**
 * Shares its way out with BackGuard, so that the arrow and the system's back action ask the same
 * question.
 */
function Header() {
  const top = useContext(SafeAreaInsetsContext)?.top ?? 0
  // The inset is added to both the height and the padding, which leaves 64 for the content: an
  // inset of 47 gives a height of 111 with 47 of padding. The picture fills the whole area, also
  // behind the status bar.
  return (
    <View style={[styles.header, {height: 64 + top, paddingTop: top}]}>
      <View style={StyleSheet.absoluteFill}>
        <Picture name="img_header_misiones.svg" width="100%" height="100%" fit="cover" />
      </View>
      <BackControl color={kitWhite} onPress={leaveMissionsPage} />
      <Heading size={16} weight={500} color={kitWhite} style={styles.title}>
        Misiones Brio
      </Heading>
    </View>
  )
}

/**
 * The common scroll area of both tabs. It adds the bottom inset to a margin of 24, so an inset of
 * 34 gives 58, and without a provider the inset counts as 0. The later paddingBottom wins over the
 * general padding of `styles.page`.
 */
const Page = ({children, onScroll}: Pick<ScrollViewProps, 'children' | 'onScroll'>) => {
  const {bottom = 0} = useContext(SafeAreaInsetsContext) ?? {}
  return (
    <PageScroll onScroll={onScroll} contentContainerStyle={[styles.page, {paddingBottom: bottom + 24}]}>
      {children}
    </PageScroll>
  )
}

const MissionsInProgress = observer(function MissionsInProgress() {
  const missions = activeMissions()
  // Made from the whole list and read by position below. That fits because the drawn part starts
  // at index 0, so `keys[index]` belongs to the same mission.
  const keys = uniqueKeys(missions, ({codigoMision}) => codigoMision)
  // Called for its effect, not for its result: it renders the list again when a mission ends, so
  // that activeMissions is evaluated anew. An empty list sets no timer.
  useEnds(missions)
  // Has to stay above the early return, as React needs the same hooks in each render, also when
  // the list becomes empty.
  const {drawn, follow} = useGrowingList()
  if (!missions.length) {
    return (
      <Page>
        <MissionsEmptyState
          title="Aún no existen misiones"
          text="Te avisaremos cuando tengamos misiones disponibles aquí para ti."
        />
      </Page>
    )
  }
  // `follow` gets the full number of missions, not the drawn one, as that is how far the list can
  // grow.
  return (
    <Page onScroll={event => follow(event, missions.length)}>
      <View style={styles.row}>
        <Picture name="lib/assets/in_progres_tab_icon.png" width={24} height={24} />
        <Text style={[bodyTextStyle14(kitGreyText), styles.fill]}>¡Completa misiones y gana premios increibles!</Text>
      </View>
      {missions.slice(0, drawn).map((mission, index) => (
        <MissionCard key={keys[index]} mission={mission} />
      ))}
    </Page>
  )
})

/**
 * File names without their extension, which MissionCard appends: "fuel" becomes
 * "icon_mission_station.svg".
 */
const cardPictures = {fuel: 'icon_mission_station', store: 'img_mission_store_detail', flash: 'icon_mission_flash'}

/**
 * Hands the whole mission to the detail page, which finds the current copy by its codigoMision and
 * falls back to this one. Only flash missions get the countdown.
 */
function MissionCard({mission}: {mission: Mission}) {
  const kind = kindOf(mission)
  return (
    <Tap onPress={() => openRoute('/missions/detail', {mission})} style={styles.card}>
      <View style={styles.about}>
        <Picture name={`${cardPictures[kind]}.svg`} width={88} height={88} />
        <View style={styles.texts}>
          <Text style={titleTextStyle16(kitNavyText)}>{mission.tituloMision}</Text>
          {kind === 'flash' && <MissionCountdownChip mission={mission} />}
          <Text numberOfLines={4} style={captionTextStyle12(kitGreyText)}>
            {mission.descripcionPromocion}
          </Text>
        </View>
      </View>
      <MissionProgressBar {...progressOf(mission)} height={8} weight={500} />
    </Tap>
  )
}

const CompletedMissions = observer(function CompletedMissions() {
  // Keeps the order of the record. byMonth joins neighbours only, so this order decides how many
  // month headings appear.
  const completed = userDataState.current.misiones.filter(({estadoMision}) => estadoMision === 'COMPLETADA')
  const {drawn, follow} = useGrowingList()
  if (!completed.length) {
    return (
      <Page>
        <MissionsEmptyState title="Cero Misiones completadas" text="Aquí veras las misiones que vayas completando" />
      </Page>
    )
  }
  // The list is cut before it is grouped, so `drawn` counts missions and not months. With two
  // missions in March, two in February and `drawn` at 3, February shows one mission at first and
  // gets the other later. Growing only appends, so the index keys stay with their rows. byMonth
  // creates each group with a mission in it, which is why `missions[0]!` holds.
  return (
    <Page onScroll={event => follow(event, completed.length)}>
      {byMonth(completed.slice(0, drawn)).map(({missions}, group) => (
        <View key={group} style={styles.month}>
          <View style={styles.monthName}>
            <Heading size={12} weight={400} color={kitGreyText}>
              {capitaliseWords(formatDateEsCl(lastDayOf(missions[0]!), {pattern: 'MMMM'}))}
            </Heading>
          </View>
          {missions.map((mission, row) => (
            <CompletedMissionRow key={row} mission={mission} />
          ))}
        </View>
      ))}
    </Page>
  )
})

/**
 * The middle part of a file name: "fuel" gives "icon_mission_station_completed.svg".
 */
const donePictures = {fuel: 'station', store: 'store', flash: 'flash'}

function CompletedMissionRow({mission}: {mission: Mission}) {
  // kindOf calls a mission without goals a flash mission, so the check of `metas` keeps such a row
  // from showing the flash picture.
  return (
    <View style={[styles.card, styles.done]}>
      {mission.metas.length > 0 && (
        <Picture name={`icon_mission_${donePictures[kindOf(mission)]}_completed.svg`} width={48} height={48} />
      )}
      <View style={styles.texts}>
        <Text style={mediumTextStyle(kitNavyText)}>{mission.tituloMision}</Text>
        <Text style={captionTextStyle12(kitGreyText)}>{mission.recompensaMision}</Text>
        <Text style={captionTextStyle12(kitGreyText)}>
          {formatDateEsCl(lastDayOf(mission), {pattern: 'dd MMMM yyyy'})}
        </Text>
      </View>
    </View>
  )
}

/**
 * Centres itself in the free height, which works because the content of Page grows to fill the
 * screen.
 */
function MissionsEmptyState({title, text}: {title: string; text: string}) {
  return (
    <View style={styles.nothing}>
      <Picture name="lib/assets/white_rocket.png" width={64} height={64} />
      <Text style={[titleTextStyle16(kitNavyText), styles.centred]}>{title}</Text>
      <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>{text}</Text>
    </View>
  )
}

/**
 * The order in a style array matters: `done` follows `card` and turns the column of a card into a
 * row. `flexGrow` in `page` lets short content fill the screen while long content still scrolls.
 */
const styles = StyleSheet.create({
  screen: {flex: 1, backgroundColor: kitWhite},
  header: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', paddingLeft: 16, overflow: 'hidden'},
  title: {flex: 1, textAlign: 'center', marginRight: 60},
  points: {paddingHorizontal: 24, paddingVertical: 16, rowGap: 4},
  balance: {flexDirection: 'row', alignItems: 'center', columnGap: 8},
  page: {flexGrow: 1, padding: 16, rowGap: 12, backgroundColor: kitSurfaceBlue},
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 8, marginBottom: 4},
  fill: {flex: 1},
  card: {
    padding: 16,
    rowGap: 12,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 18,
    backgroundColor: kitWhite,
  },
  about: {flexDirection: 'row', columnGap: 16},
  texts: {flex: 1, rowGap: 4, justifyContent: 'center'},
  month: {rowGap: 12},
  monthName: {
    alignSelf: 'center',
    paddingHorizontal: 16,
    paddingVertical: 4,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  done: {flexDirection: 'row', alignItems: 'center', columnGap: 16},
  nothing: {flex: 1, alignItems: 'center', justifyContent: 'center', rowGap: 12, paddingHorizontal: 32},
  centred: {textAlign: 'center'},
})
