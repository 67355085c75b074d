import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText, kitNavy, kitNavyText, kitWhite, withOpacity} from '../palette'
import {Picture} from '../Picture'
import {textSize} from '../paint'
import {bodyTextStyle14, buildTextStyle, mediumTextStyle} from '../text'
import type {AnyText} from '@/values/records'

export type SummaryCard = {
  /** Shown after "Resumen ". */
  title: AnyText
  logo: string
  first: {figure: string; label: AnyText}
  second?: {figure: string; label: AnyText; unit?: string}
}

/** A card with the amounts spent in one line of business. */
export function SummaryCardView({card: {title, logo, first, second}}: {card: SummaryCard}) {
  const label = bodyTextStyle14(kitGreyText)
  return (
    <View style={styles.card}>
      <View style={styles.title}>
        <Text numberOfLines={1} style={[label, styles.half]}>
          Resumen <Text style={mediumTextStyle(kitNavyText)}>{title}</Text>
        </Text>
        <Picture name={logo} width={24} height={24} />
      </View>
      <View style={styles.figures}>
        <View style={styles.half}>
          <Text numberOfLines={1} style={figureStyle(first.figure)}>
            {first.figure}
          </Text>
          <Text style={label}>{first.label}</Text>
        </View>
        {second && (
          <View style={[styles.half, styles.second]}>
            <View style={!second.unit && styles.counted}>
              <Text numberOfLines={1} style={figureStyle(second.figure + (second.unit ?? ''))}>
                <Text>{second.figure}</Text>
                {!!second.unit && <Text style={{color: withOpacity(kitGreyText, 0.7)}}>{second.unit}</Text>}
              </Text>
              <Text style={label}>{second.label}</Text>
            </View>
          </View>
        )}
      </View>
    </View>
  )
}

/** Returns a smaller font size for long amounts, so that they are never cut off. */
function figureStyle(figure: string) {
  const digits = figure.replace(/\D/g, '').length
  // Characters other than digits are half as wide.
  const width = (digits + figure.length) / 2
  const size = 28 * Math.min(1, 7.4 / width)
  return {...buildTextStyle({color: kitNavy, size}), lineHeight: textSize(34)}
}

const styles = StyleSheet.create({
  card: {
    flexGrow: 1,
    marginHorizontal: 6,
    marginBottom: 5,
    paddingHorizontal: 20,
    paddingVertical: 12,
    borderWidth: 1,
    borderColor: '#00000033',
    borderRadius: 18,
    backgroundColor: kitWhite,
  },
  title: {flexDirection: 'row', alignItems: 'center', columnGap: 8},
  figures: {flexGrow: 1, flexDirection: 'row', alignItems: 'center'},
  half: {flex: 1},
  second: {paddingLeft: 35, alignItems: 'flex-start'},
  counted: {alignItems: 'center'},
})
