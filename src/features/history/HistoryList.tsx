/*
 * Draws the entries of one month in a card, for any type of entry: the caller supplies the key and
 * the row. Without entries it offers a retry or says that the month is empty, depending on whether
 * the month is complete. Otherwise it draws the first rows and, once all are drawn, a closing
 * note.
 */
import {Fragment, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {HistoryLoadingCard} from '@/design/lists/HistoryLoadingCard'
import {Nothing} from '@/design/notices/Nothing'
import {Retry} from '@/design/notices/Retry'
import {kitCardBorder, kitDisabledText, kitGreyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {bodyTextStyle14} from '@/design/text'
import {uniqueKeys} from '@/values/repetitions'
import type {MonthEntries} from './months'

type HistoryListProps<Entry> = {
  of: MonthEntries<Entry> | undefined
  reload: () => unknown
  /** How many entries are rendered: the others are far below the screen. */
  drawn: number
  /**
   * May return the same key for two entries, because `uniqueKeys` is applied to the result.
   */
  keyOf: (entry: Entry) => string
  row: (entry: Entry) => ReactNode
}

export function HistoryList<Entry>({of, reload, drawn, keyOf, row}: HistoryListProps<Entry>) {
  // An undefined month is treated like a failed one and leads to the retry, so
  // `HistoryPlaceholder` has to be shown instead while loading.
  const {entries, isComplete} = of ?? {entries: [], isComplete: false}
  if (!entries.length && !isComplete) {
    return (
      <View style={styles.card}>
        <Retry title="No pudimos cargar las transacciones de este mes" onPress={reload} />
      </View>
    )
  }
  // Only complete months get here without entries, so the notice is true.
  if (!entries.length) {
    return (
      <View style={styles.card}>
        <Nothing picture="lib/assets/sin_transacciones.png" pictureSize={200} title="Sin transacciones este mes" />
      </View>
    )
  }
  const visible = entries.slice(0, drawn)
  // Built from the same slice as the rows, because the two are matched by index.
  const keys = uniqueKeys(visible, keyOf)
  // With 30 entries and `drawn` at 20 the closing note is left out, and it appears once `drawn`
  // reaches 30.
  return (
    <View style={styles.card}>
      {visible.map((entry, index) => (
        <Fragment key={keys[index]}>
          {row(entry)}
          <View style={styles.divider} />
        </Fragment>
      ))}
      {entries.length <= drawn && <HistoryEndNote isComplete={isComplete} />}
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

/**
 * An incomplete month that has some entries still shows them, and this note then says that some
 * are lacking.
 */
function HistoryEndNote({isComplete}: {isComplete: boolean}) {
  return (
    <View style={styles.end}>
      <Picture name="lib/assets/gray_wallet.png" width={40} height={40} />
      <Text style={bodyTextStyle14(isComplete ? kitDisabledText : kitGreyText)}>
        {isComplete ? 'Por el momento no tienes más\ncompras.' : 'No pudimos mostrar todas tus\ntransacciones.'}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  card: {borderRadius: 18, overflow: 'hidden', backgroundColor: kitWhite},
  divider: {height: 1, marginHorizontal: 16, backgroundColor: kitCardBorder},
  end: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', columnGap: 12, padding: 20},
})
