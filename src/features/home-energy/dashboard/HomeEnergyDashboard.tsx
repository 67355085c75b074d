/*
 * Lays out the page of one home: its name and address, the energy picture and a row with the day's
 * totals. The home arrives as a prop, while the figures are read from the shared store by
 * observers further down, so new figures redraw those parts and not the whole page. The page also
 * drives the store's polling, from its opening until it unmounts.
 */
import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CardRow} from '@/design/lists/CardRow'
import {useFresh} from '@/design/loading/useLoadable'
import {closeService} from '@/design/navigation'
import {
  kitBannerBlue,
  kitBlue,
  kitCardBorder,
  kitGreyText,
  kitNavyText,
  kitSurfaceBlue,
  kitWhite,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {buildTextStyle, captionTextStyle12, mediumTextStyle} from '@/design/text'
import {Tap} from '@/design/Tap'
import {homeEnergy} from '../HomeEnergyStore'
import {openAlias} from '../registration/openAlias'
import {formatReading, type DayTotals} from '../readings'
import type {Site} from '../siteRecords'
import {EnergyPicture} from './EnergyPicture'

/**
 * Expects `location` to be the store's current home, because the polling follows `currentLocation`
 * and not this prop.
 */
export function HomeEnergyDashboard({location}: {location: Site}) {
  // The methods can be taken off the store like this because it binds them to itself.
  const {startRefresh, stopRefresh} = homeEnergy()
  // Starting again is harmless: `startRefresh` stops the previous poll first, and figures that are
  // still fresh are not requested again.
  useFresh(startRefresh)
  // The effect does nothing but return its cleanup. Without it, the store would go on checking
  // every 30 seconds after the page has closed.
  useEffect(() => stopRefresh, [stopRefresh])
  // The screen has no margin, so that the row of cards can scroll to its edges; the other parts
  // set their own. An empty display name gives way to a link for adding an alias.
  return (
    <Screen title="Orvel Helvo" onBack={closeService} background={kitSurfaceBlue} margin={0}>
      <View style={styles.home}>
        <View style={styles.icon}>
          <Picture name="lib/assets/svg/house-icon.svg" size={28} />
        </View>
        <View style={styles.texts}>
          {location.displayName ? (
            <Text style={mediumTextStyle(kitNavyText)}>{location.displayName}</Text>
          ) : (
            <Tap onPress={() => openAlias(location)} reach={8}>
              <Text style={mediumTextStyle(kitBlue)}>Agregar alias</Text>
            </Tap>
          )}
          <Text numberOfLines={1} style={captionTextStyle12(kitGreyText)}>
            {location.address}
          </Text>
        </View>
      </View>
      <EnergyPicture />
      <Heading size={16} style={styles.heading}>
        Acumulado del día
      </Heading>
      <CardRow style={styles.rowFrame} contentContainerStyle={styles.row}>
        <TotalCard title="Generación Solar" kind="solarGeneration" />
        <TotalCard title="Consumo hogar" kind="houseConsumption" />
        <TotalCard title="Consumo red eléctrica " kind="gridImport" />
        <TotalCard title="Inyección red eléctrica" kind="gridExport" />
      </CardRow>
    </Screen>
  )
}

/**
 * Observes the store by itself. Until the first figures arrive it shows a placeholder, also after
 * a failed request; once there are figures, a failed update leaves them in place.
 */
const TotalCard = observer(function TotalCard({title, kind}: {title: string; kind: keyof DayTotals}) {
  const {day} = homeEnergy()
  return (
    <View style={styles.card}>
      {day ? (
        <Text style={buildTextStyle({color: kitNavyText, size: 18, weight: 700})}>
          {`${formatReading(day.totals[kind])} kWh`}
        </Text>
      ) : (
        <ShimmerBox width={80} height={20} borderRadius={6} />
      )}
      <Text style={captionTextStyle12(kitGreyText)}>{title}</Text>
    </View>
  )
})

const styles = StyleSheet.create({
  home: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    marginHorizontal: 16,
    marginBottom: 12,
    padding: 12,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  icon: {padding: 6, borderRadius: 12, backgroundColor: kitBannerBlue},
  texts: {flex: 1, rowGap: 2},
  heading: {marginTop: 16, marginHorizontal: 16, marginBottom: 12},
  rowFrame: {flexGrow: 0},
  row: {paddingHorizontal: 16, columnGap: 12},
  card: {
    minWidth: 140,
    rowGap: 4,
    padding: 16,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: kitCardBorder,
    backgroundColor: kitWhite,
  },
})
