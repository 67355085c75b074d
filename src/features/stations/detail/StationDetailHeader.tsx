import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {bodyTextStyle14, bodyTextStyle16, mediumTextStyle} from '@/design/text'
import {position} from '@/platform/position'
import {distanceText} from '@/values/distance'
import {TagChip} from '../cards/summary'
import {ownCompany, type AnyStation, type StationSchedule} from '../data'
import {isClosedNow} from '../data/openingHours'
import {DirectionsButtons} from './DirectionsButtons'
import {OpeningHoursBlock, openGreen} from './OpeningHoursBlock'

type Props = {station: AnyStation; hours?: StationSchedule}

export const StationDetailHeader = observer(function StationDetailHeader({station, hours}: Props) {
  // The opening hours of other companies are unknown.
  const known = station.company === ownCompany ? hours : undefined
  const isFullTime = !!known?.fullTime
  const isClosed = !!known && isClosedNow(known)
  return (
    <View style={styles.header}>
      <View style={styles.tags}>
        {!!station.orientation && <TagChip text={station.orientationName} icon="direction.svg" />}
        {isClosed && <TagChip text="Fuera de horario" />}
      </View>
      <View style={styles.title}>
        <Heading size={24} style={styles.stretch}>
          {station.name}
        </Heading>
        <Text style={[bodyTextStyle16(kitNavyText), styles.distance]}>{distanceText(position.kmTo(station))}</Text>
      </View>
      <Text style={bodyTextStyle16(kitGreyText)}>{station.address}</Text>
      <View style={styles.hours}>
        {isFullTime ? (
          <Text style={mediumTextStyle(openGreen)}>Abierto las 24 horas</Text>
        ) : (
          !!known?.openingHours.length && <OpeningHoursBlock hours={known.openingHours} />
        )}
      </View>
      <Text style={bodyTextStyle14(kitGreyText)}>Cómo llegar</Text>
      <DirectionsButtons station={station} />
    </View>
  )
})

const styles = StyleSheet.create({
  header: {paddingHorizontal: 24, paddingBottom: 24},
  tags: {flexDirection: 'row', flexWrap: 'wrap', gap: 4, marginBottom: 4},
  title: {flexDirection: 'row', columnGap: 8},
  stretch: {flex: 1},
  distance: {marginTop: 7},
  hours: {marginTop: 4, marginBottom: 12},
})
