/*
 * Draws a Nimbo point as a card with its icon, title, address and distance, and separately the
 * badges of its services. The card leaves its lower part to the caller through children, which is
 * where such badges can go. It keeps no state: selection, distance and the tap come from outside.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitBannerBlue, kitBlue, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {buildTextStyle, captionTextStyle12, mediumTextStyle, mediumTextStyle12} from '@/design/text'
import {distanceText} from '@/values/distance'
import {frames} from '../frames'
import {offeredServices, picturesOf, titleOf, type NimboPoint, type NimboPointService} from './nimboPoint'

type NimboPointCardProps = {
  point: NimboPoint
  /** `undefined` while the user's location is unknown. */
  km: number | undefined
  isSelected: boolean
  /** Shown as a radio button. `undefined` where the point is not chosen. */
  isChoice?: boolean
  /**
   * Without it the card only informs.
   */
  onPress?: () => unknown
  children: ReactNode
}

/**
 * The radio role and its checked state are added only with isChoice. The frame of a chosen card
 * depends on isSelected alone. The distance is compared with undefined, so a point at 0 km still
 * shows one.
 */
export function NimboPointCard({point, km, isSelected, isChoice, onPress, children}: NimboPointCardProps) {
  return (
    <Tap
      onPress={onPress}
      {...(isChoice && {role: 'radio', checked: isSelected})}
      reach={0}
      style={[frames.card, isSelected && frames.chosen]}
    >
      <Picture name={picturesOf(point).icon} width={40} height={40} />
      <View style={styles.texts}>
        <View style={styles.line}>
          <Text numberOfLines={2} style={[mediumTextStyle(kitNavyText), styles.title]}>
            {titleOf(point)}
          </Text>
          {point.fullTime && (
            <Text style={[buildTextStyle({color: kitWhite, size: 10, weight: 700}), styles.always]}>24/7</Text>
          )}
        </View>
        <Text numberOfLines={1} style={captionTextStyle12(kitGreyText)}>
          {point.address}
        </Text>
        {children}
      </View>
      {km !== undefined && <Text style={mediumTextStyle12(kitBlue)}>{distanceText(km)}</Text>}
    </Tap>
  )
}

/** The services of a point, the wanted one first. */
export function ServiceBadges({services, service}: {services: NimboPointService[]; service: number}) {
  // The order, with the wanted service first, comes from offeredServices; the id serves as key, so
  // it must be unique within a point.
  return (
    <View style={styles.badges}>
      {offeredServices(services, service).map(({id, nombre}) => (
        <Text key={id} style={[buildTextStyle({color: kitBlue, size: 10, weight: 500}), styles.badge]}>
          {nombre}
        </Text>
      ))}
    </View>
  )
}

/**
 * The title may shrink, so a long name wraps to at most two lines and leaves room for the 24/7
 * mark. The hidden overflow clips the coloured ground of the badges to their rounded corners.
 */
const styles = StyleSheet.create({
  texts: {flex: 1, rowGap: 4},
  line: {flexDirection: 'row', alignItems: 'center', columnGap: 8},
  title: {flexShrink: 1},
  always: {
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: '#0C8A6A',
  },
  badges: {flexDirection: 'row', flexWrap: 'wrap', gap: 4},
  badge: {
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: kitBannerBlue,
  },
})
