import {Fragment, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {HistoryLoadingCard} from '@/design/lists/HistoryLoadingCard'
import {Nothing} from '@/design/notices/Nothing'
import {kitCardBorder, kitDisabledText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {bodyTextStyle14} from '@/design/text'

type HistoryListProps<Entry> = {
  entries: Entry[]
  /** How many of them are drawn: the others are far below the screen. */
  drawn: number
  keyOf: (entry: Entry) => string
  row: (entry: Entry) => ReactNode
}

export function HistoryList<Entry>({entries, drawn, keyOf, row}: HistoryListProps<Entry>) {
  if (!entries.length) {
    return (
      <View style={styles.card}>
        <Nothing picture="lib/assets/sin_transacciones.png" pictureSize={200} title="Sin transacciones este mes" />
      </View>
    )
  }
  return (
    <View style={styles.card}>
      {entries.slice(0, drawn).map(entry => (
        <Fragment key={keyOf(entry)}>
          {row(entry)}
          <View style={styles.divider} />
        </Fragment>
      ))}
      {entries.length <= drawn && <HistoryEndNote />}
    </View>
  )
}

export const HistoryPlaceholder = () => (
  <View aria-busy style={styles.card}>
    {[1, 2, 3, 4, 5].map(place => (
      <HistoryLoadingCard key={place} />
    ))}
  </View>
)

function HistoryEndNote() {
  return (
    <View style={styles.end}>
      <Picture name="lib/assets/gray_wallet.png" width={40} height={40} />
      <Text style={bodyTextStyle14(kitDisabledText)}>{'Por el momento no tienes más\ncompras.'}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  card: {borderRadius: 18, overflow: 'hidden', backgroundColor: kitWhite},
  divider: {height: 1, marginHorizontal: 16, backgroundColor: kitCardBorder},
  end: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', columnGap: 12, padding: 20},
})
