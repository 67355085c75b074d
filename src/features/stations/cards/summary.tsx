/*
 * Provides the text parts that station cards are put together from: the title with its address and
 * service icons, and the small tags. They only render what they are given; the caller decides
 * whether a station counts as disabled and which tags apply.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitDisabledFill, kitDisabledText, kitGreyText, kitNavyText, paleGround} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {captionTextStyle12, mediumTextStyle} from '@/design/text'
import type {StationService} from '../data'

const icons: Record<number, string> = {
  4: 'icon_atm_service.svg',
  5: 'icon_bathroom_service.svg',
  6: 'icon_lustrin_service.svg',
  38: 'icon_oil_service.svg',
  46: 'icon_wifi.svg',
}

/**
 * A service code without an icon of its own is drawn with the food icon.
 */
const serviceIconAsset = (code: number) => icons[code] ?? 'icon_food_service.svg'

function ServiceIconsRow({services}: {services: StationService[]}) {
  // Only services marked with displayCard belong on a card; the others are left out here, so
  // callers can pass the full list.
  const shown = services.filter(({displayCard}) => displayCard)
  // An empty row would still add its top margin and the summary's gap below the address.
  if (!shown.length) return null
  return (
    <View style={styles.icons}>
      {shown.map(({code, name}) => (
        <Picture key={code} name={serviceIconAsset(code)} width={16} height={16} color={kitGreyText} label={name} />
      ))}
    </View>
  )
}

type SummaryProps = {title: string; subtitle?: string; disabled: boolean; services: StationService[]}

export function StationSummary({title, subtitle = '', disabled, services}: SummaryProps) {
  return (
    <View style={styles.summary}>
      <Text numberOfLines={2} style={mediumTextStyle(disabled ? kitDisabledText : kitNavyText)}>
        {title}
      </Text>
      <Text numberOfLines={2} style={captionTextStyle12(disabled ? kitDisabledText : kitGreyText)}>
        {subtitle}
      </Text>
      <ServiceIconsRow services={services} />
    </View>
  )
}

/**
 * The tag may be as wide as its parent but no wider. In React Native a text doesn't shrink by
 * default, so tagText allows it to, and a long text wraps inside the tag beside its icon.
 */
export function TagChip({text, icon}: {text: string; icon?: string}) {
  return (
    <View style={styles.tag}>
      {!!icon && <Picture name={icon} width={14} height={14} color={kitGreyText} />}
      <Text style={[captionTextStyle12(kitGreyText), styles.tagText]}>{text}</Text>
    </View>
  )
}

export function OutOfServiceTag() {
  // Later entries in a style array win, so this keeps the shape of the other tags and replaces
  // only the background.
  return (
    <View style={[styles.tag, styles.outOfService]}>
      <Text style={captionTextStyle12(kitDisabledText)}>Fuera de servicio</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  summary: {flex: 1, rowGap: 2},
  icons: {flexDirection: 'row', flexWrap: 'wrap', gap: 6, marginTop: 4},
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    maxWidth: '100%',
    columnGap: 4,
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 24,
    backgroundColor: paleGround,
  },
  tagText: {flexShrink: 1},
  outOfService: {backgroundColor: kitDisabledFill},
})
