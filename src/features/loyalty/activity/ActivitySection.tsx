/*
 * Draws a row of cards with the user's active missions, their points, and the number of missions
 * and coupons available. The figures come from `userDataState` during rendering, so the observer
 * follows their changes. Figures that are not known travel as `undefined` to `countOrDash`, which
 * keeps them apart from a real zero. Taps go through `go`, which calls the parent's `open` with a
 * destination and logs the card that was used; the section itself does no navigation.
 */
import {observer} from 'mobx-react-lite'
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CardRow} from '@/design/lists/CardRow'
import {kitBlack, kitBlue, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {buildTextStyle, captionTextStyle12, subtitleTextStyle, type FontWeight} from '@/design/text'
import {userDataState} from '@/session/appState'
import {unknownList, type Mission} from '@/session/userData'
import {rendered} from '@/values/records'
import {countOrDash} from '@/values/thousands'
import {logBrioCardClick} from '../brioEvents'
import {progressOf} from '../missions/missionKinds'
import {MissionProgressBar} from './MissionProgressBar'

/**
 * The destinations a card can ask for. The parent's `open` decides what each of them leads to.
 */
type Way = 'missions' | 'catalogue' | 'coupons'
type ActivitySectionProps = {
  title: string
  weight?: FontWeight
  /** Called with the card that was tapped. */
  open: (way: Way) => unknown
}

/**
 * A mission counts as active when it is in progress or available; other states are left out. The
 * state is read at the time of the call, so a component that must follow changes has to call this
 * while it renders as an observer.
 */
export const activeMissions = () =>
  userDataState.current.misiones.filter(({estadoMision}) => ['EN_PROGRESO', 'DISPONIBLE'].includes(estadoMision))

/** The user's missions, points and coupons of the Brio programme. */
export const ActivitySection = observer(function ActivitySection({title, weight = 500, open}: ActivitySectionProps) {
  // One list feeds both the summary card and the count, so they agree. With no active missions the
  // summary card disappears, while the count stays and shows 0 if the list is known.
  const missions = activeMissions()
  // `unknownList` is recognised by identity, not by being empty. Three valid coupons give 3, and 0
  // with a known list gives 0, but 0 with `unknownList` gives `undefined`. The missions count
  // follows the same rule.
  const {saldoPuntosOrvel, cuponesVigentes, cupones, misiones} = userDataState.current
  // `cuponesVigentes` is 0 when the list of coupons can't be read: their number is then unknown.
  const couponCount = cuponesVigentes || cupones !== unknownList ? cuponesVigentes : undefined
  // Returns the handler for a tap. `way` says where to go and `component` which card was used: the
  // missions page opens both from "misiones" and from "resumen". The result of `open` is not
  // awaited, so the click is logged even if opening takes a while.
  const go = (way: Way, component: string) => () => {
    void open(way)
    logBrioCardClick(`brio_card_actividad_${component}`)
  }
  return (
    <View>
      <Heading size={14} weight={weight} color={kitBlack} style={styles.title}>
        {title}
      </Heading>
      <CardRow contentContainerStyle={styles.cards}>
        {missions.length > 0 && <MissionsSummaryCard missions={missions} onOpen={go('missions', 'misiones')} />}
        <PointsTotalCard points={saldoPuntosOrvel} onOpen={go('catalogue', 'puntos')} />
        <View style={[styles.card, styles.counts]}>
          <Label icon="icon_brio_flag.svg" text="Tienes disponible" color={kitGreyText} />
          <Count
            icon="icon_brio_number_missions.svg"
            count={misiones === unknownList ? undefined : missions.length}
            label={missions.length === 1 ? 'Misión' : 'Misiones'}
            onOpen={go('missions', 'resumen')}
          />
          <Count
            icon="icon_brio_number_coupons.svg"
            count={couponCount}
            label={cuponesVigentes === 1 ? 'Cupón' : 'Cupones'}
            onOpen={go('coupons', 'resumen')}
          />
        </View>
      </CardRow>
    </View>
  )
})

/** The card has no room for more. The missions page has them all. */
const maxRows = 3

/**
 * Each row is a tap target of its own, but all of them call the same `onOpen`, which is not told
 * which mission was tapped. With five active missions, the first three are drawn.
 */
function MissionsSummaryCard({missions, onOpen}: {missions: Mission[]; onOpen: () => void}) {
  return (
    <View style={[styles.card, styles.missions]}>
      <View style={styles.picture}>
        <Picture name="img_brio_missions.svg" width={88} height={88} />
      </View>
      <View style={styles.rows}>
        {missions.slice(0, maxRows).map((mission, row) => (
          <Tap key={row} onPress={onOpen} style={styles.mission}>
            <View style={styles.progress}>
              <Text numberOfLines={1} style={captionTextStyle12(kitGreyText)}>
                {shortenMissionTitle(rendered(mission.tituloMision))}
              </Text>
              <MissionProgressBar {...progressOf(mission)} height={6} weight={400} />
            </View>
            <Picture name="icon_chevron_right.svg" width={16} height={16} />
          </Tap>
        ))}
      </View>
    </View>
  )
}

/**
 * A title of 25 characters stays whole; one of 26 keeps its first 24, followed by three dots. The
 * text is also limited to one line, for titles that are still too wide for the row.
 */
const shortenMissionTitle = (title: string) => (title.length > 25 ? `${title.slice(0, 24)}...` : title)

/**
 * The whole card is one tap target. `points` may be `undefined` when the balance is not known, so
 * it has to go through `countOrDash` rather than be printed directly.
 */
function PointsTotalCard({points, onOpen}: {points: number | undefined; onOpen: () => void}) {
  return (
    <Tap onPress={onOpen} style={[styles.card, styles.points]}>
      <Label icon="icon_brio_wallet.svg" text="Total Puntos Brio" color={kitWhite} />
      <View style={styles.logo}>
        <Picture name="icon_logo_brio_points.svg" height={24} />
      </View>
      <View style={styles.amount}>
        <Text numberOfLines={1} style={buildTextStyle({color: kitWhite, size: 20, weight: 500})}>
          {countOrDash(points)}
        </Text>
        <Picture name="chevron_right.svg" width={16} height={16} color={kitWhite} />
      </View>
      <Text style={captionTextStyle12(kitWhite)}>Puntos Brio</Text>
    </Tap>
  )
}

function Label({icon, text, color}: {icon: string; text: string; color: string}) {
  return (
    <Row>
      <Picture name={icon} width={16} height={16} />
      <Text style={captionTextStyle12(color)}>{text}</Text>
    </Row>
  )
}

/**
 * `count` is `undefined` when the number is unknown. The caller picks `label` to match the number:
 * only 1 takes the singular, so 0 reads "Misiones".
 */
type CountProps = {icon: string; count: number | undefined; label: string; onOpen: () => void}

function Count({icon, count, label, onOpen}: CountProps) {
  return (
    <Tap onPress={onOpen} style={styles.count}>
      <Picture name={icon} width={32} height={32} />
      <View>
        <Text style={subtitleTextStyle({color: kitNavyText})}>{countOrDash(count)}</Text>
        <Row>
          <Text style={captionTextStyle12(kitGreyText)}>{label}</Text>
          <Picture name="icon_chevron_right.svg" width={12} height={12} />
        </Row>
      </View>
    </Tap>
  )
}

/**
 * Puts an icon and a short text on one line, for the card labels and the captions of the counts.
 */
const Row = ({children}: {children: ReactNode}) => <View style={styles.row}>{children}</View>

/**
 * The cards share a fixed height of 168, so they line up in the row, and their content has to fit
 * in it. `overflow: 'hidden'` on the missions card clips the tinted picture column to the rounded
 * corners. The automatic top margin of `amount` pushes the points and their caption to the bottom
 * of the card.
 */
const styles = StyleSheet.create({
  title: {marginHorizontal: 16, marginBottom: 16},
  cards: {columnGap: 12, paddingHorizontal: 16},
  card: {height: 168, borderRadius: 16, backgroundColor: kitWhite},
  missions: {flexDirection: 'row', overflow: 'hidden'},
  picture: {width: 104, alignItems: 'center', justifyContent: 'center', backgroundColor: '#EEF3FF'},
  rows: {justifyContent: 'center'},
  mission: {flexDirection: 'row', alignItems: 'center', columnGap: 8, paddingHorizontal: 16, paddingVertical: 6},
  progress: {width: 155, rowGap: 4},
  points: {width: 166, padding: 16, backgroundColor: kitBlue},
  logo: {marginTop: 8, alignItems: 'flex-start'},
  amount: {height: 32, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginTop: 'auto'},
  counts: {minWidth: 166, padding: 16, justifyContent: 'space-between'},
  count: {flexDirection: 'row', alignItems: 'center', columnGap: 8},
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 4},
})
