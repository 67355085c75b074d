/*
 * Draws the section of home from which services are started: a header that opens the sheet, a row
 * of cards and a row of tiles. It receives only ids, which each card or tile looks up in the table
 * of services; an unknown id draws nothing. A press passes the service and its place to
 * startService, which opens and logs it. Cards and tiles are observers, so they are drawn again
 * when observable data behind their texts or badges changes.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CardRow} from '@/design/lists/CardRow'
import {useAfterFirstRender} from '@/design/lists/useAfterFirstRender'
import {kitBlack, kitBlue, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {widthFactor} from '@/design/screen'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, mediumTextStyle, mediumTextStyle12} from '@/design/text'
import {allServices, isNewOnHome} from './homeLaunchers'
import {logLauncherSelection} from './launcherEvents'
import {NewBadge} from './NewBadge'
import {nameOf, services, startService} from './services'
import {openServicesSheet} from './ServicesSheet'

/**
 * Both lists hold ids in the order of display. The tiles may include allServices, which has no
 * entry in the table of services.
 */
type LauncherSectionProps = {cards: string[]; tiles: string[]}

/**
 * At a width factor of 1, four tiles take 4 × 110 + 3 × 6 = 458 points.
 */
const tilesInSight = 4

/** The section "¿Qué quieres hacer hoy?", from which most services are started. */
export function LauncherSection({cards, tiles}: LauncherSectionProps) {
  // The first render draws just the tiles in sight to be quicker; afterwards slice gets undefined
  // as its end and returns them all.
  const isAfterFirstRender = useAfterFirstRender()
  const seeAll = () => {
    // The promise lasts until the sheet is answered, so the selection is logged without waiting
    // for it.
    void openServicesSheet()
    logLauncherSelection('Ver Todos Accesos')
  }
  return (
    <View>
      <View style={styles.header}>
        <Heading size={14} weight={500} color={kitBlack} style={styles.title}>
          ¿Qué quieres hacer hoy?
        </Heading>
        <Tap onPress={seeAll} label="Ver todos los servicios" reach={12}>
          <Text style={mediumTextStyle(kitBlue)}>Ver todos</Text>
        </Tap>
      </View>
      <View style={styles.cards}>
        {cards.map((id, place) => (
          <LauncherCard key={place} id={id} />
        ))}
      </View>
      <CardRow style={styles.row} contentContainerStyle={styles.tiles}>
        {tiles.slice(0, isAfterFirstRender ? undefined : tilesInSight).map((id, place) => (
          <LauncherTile key={place} id={id} />
        ))}
      </CardRow>
    </View>
  )
}

const LauncherCard = observer(function LauncherCard({id}: {id: string}) {
  const service = services[id]
  if (!service) return null
  // Shrinks on narrow screens but never grows: a factor of 0.9 gives 28.8, a factor of 1.2 still
  // 32.
  const iconSize = 32 * Math.min(1, widthFactor())
  return (
    <Tap onPress={() => startService(service, 'card')} style={styles.card}>
      <Picture name={service.icon} width={iconSize} height={iconSize} />
      <View style={styles.cardText}>
        <Text numberOfLines={1} style={mediumTextStyle12(kitNavyText)}>
          {nameOf(service, 'card')}
        </Text>
        <Text numberOfLines={2} style={captionTextStyle12(kitBlue)}>
          {service.line?.()}
        </Text>
      </View>
      {isNewOnHome(id, 'card') && (
        <View style={styles.cardBadge}>
          <NewBadge />
        </View>
      )}
    </Tap>
  )
})

const LauncherTile = observer(function LauncherTile({id}: {id: string}) {
  const service = services[id]
  if (!service && id !== allServices) return null
  return (
    <Tap
      onPress={() => (service ? startService(service, 'tile') : openServicesSheet())}
      style={[styles.tile, {width: 110 * widthFactor()}]}
    >
      <Picture name={service?.icon ?? 'icon_catalogo_brio.svg'} width={31} height={31} />
      <Text numberOfLines={2} style={[captionTextStyle12(kitNavyText), styles.label]}>
        {service ? nameOf(service, 'tile') : 'Ver Todos'}
      </Text>
      {isNewOnHome(id, 'tile') && (
        <View style={styles.tileBadge}>
          <NewBadge />
        </View>
      )}
    </Tap>
  )
})

/**
 * The row is 96 high and its tiles 80, which leaves 8 points above them for a badge at top -8.
 * tileBadge spans the whole tile so that alignItems can centre the badge.
 */
const styles = StyleSheet.create({
  header: {flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: 16, marginBottom: 12},
  title: {flexShrink: 1},
  cards: {flexDirection: 'row', columnGap: 8, paddingHorizontal: 16},
  card: {
    flex: 1,
    aspectRatio: 2.1,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 6,
    paddingLeft: 9,
    paddingRight: 4,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  cardText: {flex: 1, rowGap: 2},
  cardBadge: {position: 'absolute', top: -8, right: 12},
  row: {height: 96, marginTop: 8},
  tiles: {columnGap: 6, paddingHorizontal: 16, alignItems: 'center'},
  tile: {
    height: 80,
    alignItems: 'center',
    justifyContent: 'center',
    rowGap: 4,
    paddingHorizontal: 6,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  label: {textAlign: 'center'},
  tileBadge: {position: 'absolute', top: -8, left: 0, right: 0, alignItems: 'center'},
})
