/*
 * Shows one mission with its picture, description, end date and progress. The route carries the
 * mission as it was when the page opened; each render looks up the same codigoMision in
 * userDataState and draws that newer copy. useIsOver renders the page again when the mission ends
 * and has the user's record loaded.
 */
import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14} from '@/design/text'
import {userDataState} from '@/session/appState'
import type {Mission} from '@/session/userData'
import {formatDate} from '@/values/dates'
import {rendered} from '@/values/records'
import {MissionProgressBar} from '../activity/MissionProgressBar'
import {MissionCountdownChip} from './MissionCountdownChip'
import {logMissionDetailView} from './missionEvents'
import {kindOf, lastDayOf, progressOf, progressText} from './missionKinds'
import {useIsOver} from './useIsOver'

/**
 * Keyed by the results of kindOf, so a further kind needs an entry here too.
 */
const kinds = {
  fuel: {picture: 'img_mission_station_detail.svg', name: 'Misión Combustible'},
  store: {picture: 'img_mission_store_detail.svg', name: 'Misión Tienda'},
  flash: {picture: 'icon_mission_flash_single.svg', name: 'Misión Flash'},
}

export const MissionDetailScreen = observer(function MissionDetailScreen({
  route,
}: {
  route: {params: {mission: Mission}}
}) {
  const {mission: opened} = route.params
  // If the current list does not hold the mission, the page keeps drawing the one from the route.
  const {misiones, usuario} = userDataState.current
  // A purchase may have advanced the mission since the page was opened.
  const mission = misiones.find(({codigoMision}) => codigoMision === opened.codigoMision) ?? opened
  const isOver = useIsOver(mission)
  // "Ana María" gives "Ana". An empty name gives an empty string, and progressText then leaves out
  // the name together with its space.
  const [firstName = ''] = usuario.nombre.split(' ')
  // Depends on the opened mission, not on the current one, so that a newly loaded record does not
  // log a second view.
  useEffect(() => logMissionDetailView(opened), [opened])
  const kind = kindOf(mission)
  const {picture, name} = kinds[kind]
  const grey = bodyTextStyle14(kitGreyText)
  // Once the time is over, a note replaces the progress text while the bar keeps its last values.
  // A completed mission never counts as over, so it keeps its progress text.
  return (
    <Screen title="Mi misión" contentStyle={styles.page}>
      <View style={styles.picture}>
        <Picture name={picture} width={160} height={160} />
      </View>
      <Text style={grey}>{name}</Text>
      <Heading size={24}>{mission.tituloMision}</Heading>
      {kind === 'flash' && <MissionCountdownChip mission={mission} />}
      <SectionTitle text="¿Cuál es la misión? 🕹" />
      <Text
        style={grey}
      >{`${rendered(mission.descripcionPromocion)} Válida hasta el ${formatDate(lastDayOf(mission), {dateOnly: true})}.`}</Text>
      <SectionTitle text="Mi progreso 😎 " />
      <Text style={grey}>{isOver ? 'Esta misión ya terminó.' : progressText(mission, firstName)}</Text>
      <MissionProgressBar {...progressOf(mission)} height={12} weight={500} />
    </Screen>
  )
})

const SectionTitle = ({text}: {text: string}) => (
  <Heading size={16} style={styles.section}>
    {text}
  </Heading>
)

const styles = StyleSheet.create({
  page: {rowGap: 8},
  picture: {alignItems: 'center', marginBottom: 8},
  section: {marginTop: 16},
})
