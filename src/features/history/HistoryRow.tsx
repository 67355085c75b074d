/*
 * Lays out one pressable line of a history list, with the logo, a column of texts that takes the
 * free width, and a right end that the caller supplies as a ready node, so purchases and movements
 * of points share the layout while each draws its own figure.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitBlack, kitGreyText, kitNavyText} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, subtitleTextStyle} from '@/design/text'
import {formatDateAndTime} from '@/values/dates'
import type {AnyText} from '@/values/records'
import {CompanyLogo} from './CompanyLogo'

type HistoryRowProps = {
  /** The code of the company, or of the source of points. */
  code: string | undefined
  /**
   * Without a title its line is left out, so the column closes up.
   */
  title: AnyText
  /**
   * Has no such check: its text element is drawn even without a value.
   */
  place: AnyText
  at: Date
  /** Shown at the right end of the row. */
  amount: ReactNode
  onPress: () => unknown
}

export function HistoryRow({code, title, place, at, amount, onPress}: HistoryRowProps) {
  return (
    <Tap onPress={onPress} reach={0} style={styles.row}>
      <CompanyLogo code={code} />
      <View style={styles.texts}>
        {!!title && <Text style={subtitleTextStyle({color: kitNavyText})}>{title}</Text>}
        <Text style={captionTextStyle12(kitBlack)}>{place}</Text>
        <Text style={captionTextStyle12(kitGreyText)}>{formatDateAndTime(at)}</Text>
      </View>
      <View style={styles.amount}>{amount}</View>
    </Tap>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12, paddingHorizontal: 16, paddingVertical: 14},
  texts: {flex: 1, rowGap: 4},
  amount: {alignItems: 'flex-end', rowGap: 2},
})
