/*
 * Lists the transfers under day headings and draws more of them as the user scrolls. The loaded
 * list is cut to the number currently drawn, then grouped by day, and each group becomes a heading
 * with its cards. Pulling down runs the same load that useReturn receives.
 */
import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Loaded} from '@/design/loading/Loaded'
import {useReturn} from '@/design/loading/useLoadable'
import {kitGreyText, paleGround} from '@/design/palette'
import {PullToRefresh} from '@/design/lists/PullToRefresh'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {captionTextStyle12} from '@/design/text'
import {endSeenPayments} from '@/session/payments/recall'
import {byDay} from '@/values/byDay'
import {EmptyTab} from '../EmptyTab'
import {sentAt, type Transfer} from '../remittanceRecords'
import {remittances} from '../RemittancesStore'
import {MovementCard} from './MovementCard'

/** All transfers, grouped by day. */
export const MovementsTab = observer(function MovementsTab() {
  const {movements, transfers} = remittances()
  // The cut comes before the grouping, so the last day on screen may gain cards when drawn grows.
  // The scroll handler gets the length of the full list, not of the drawn part.
  const {drawn, follow} = useGrowingList()
  useReturn(transfers.load)
  // All loaded ids are passed on, not just those drawn. The void makes the effect return
  // undefined, because React would treat a returned value as its cleanup.
  useEffect(() => void endSeenPayments(movements.map(({transaccion_id}) => transaccion_id)), [movements])
  return (
    <PullToRefresh
      onRefresh={transfers.load}
      onScroll={event => follow(event, movements.length)}
      scrollEventThrottle={32}
      contentContainerStyle={styles.list}
    >
      <Loaded of={transfers}>
        {known =>
          known.length ? (
            groupByDay(known.slice(0, drawn)).map(({day, entries}) => (
              <View key={day} style={styles.group}>
                <View style={styles.chip}>
                  <Text style={captionTextStyle12(kitGreyText)}>{day}</Text>
                </View>
                {entries.map(transfer => (
                  <MovementCard key={transfer.transaccion_id} transfer={transfer} />
                ))}
              </View>
            ))
          ) : (
            <EmptyTab
              picture="receipt.svg"
              title="Sin movimientos"
              text="Lo sentimos, aún no has realizado transferencias"
            />
          )
        }
      </Loaded>
    </PullToRefresh>
  )
})

function groupByDay(transfers: Transfer[]) {
  // Returning an empty array drops an undated transfer, and returning an object keeps it together
  // with its time, so byDay always has a date to work with.
  const dated = transfers.flatMap(transfer => {
    const at = sentAt(transfer)
    return at === undefined ? [] : {transfer, at}
  })
  // sentAt counts seconds and Date expects milliseconds: 1700000000 becomes 1700000000000.
  // Afterwards the helper pair is unwrapped to the plain transfer.
  const days = byDay(dated, ({at}) => new Date(at * 1000)).map(({day, entries}) => ({
    day,
    entries: entries.map(({transfer}) => transfer),
  }))
  // Undated transfers are gathered again here so that they stay visible, in one group after all
  // the dated ones.
  const undated = transfers.filter(transfer => sentAt(transfer) === undefined)
  return undated.length ? [...days, {day: 'Sin fecha', entries: undated}] : days
}

const styles = StyleSheet.create({
  list: {flexGrow: 1, paddingHorizontal: 16, paddingVertical: 16, rowGap: 16},
  group: {rowGap: 8},
  chip: {
    alignSelf: 'center',
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: 12,
    backgroundColor: paleGround,
  },
})
