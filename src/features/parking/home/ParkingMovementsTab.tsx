/*
 * Shows the month's parking spend on a card and, below it, the movements under day headings. The
 * data comes from the parkingHome() store; the parent passes only how many rows to draw. Missing
 * movements give a retry that calls the account's load, an empty list gives a line of text, and a
 * filled one gives rows that open their receipts.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {kitBannerBlue, kitCardBorder, kitGreyText, kitNavyText} from '@/design/palette'
import {Retry} from '@/design/notices/Retry'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, bodyTextStyle16, captionTextStyle12, subtitleTextStyle, titleTextStyle24} from '@/design/text'
import {formatDateEsCl} from '@/values/dates'
import {pesosOrDash} from '@/values/thousands'
import {mallIconForCode} from '../parkingParts'
import {openParkingScreen} from '../openParkingScreen'
import type {Movement} from '../parkingApi'
import {parkingHome} from '../ParkingHome'

/**
 * A missing time becomes a dash, so a movement without leftAt still gets a full line that ends in
 * "a —".
 */
const hour = (time: Date | undefined) => (time ? formatDateEsCl(time, {pattern: 'hh:mm a'}) : '—')
/** For example "05 MAR 2024". */
const dayOf = (time: Date) => `${formatDateEsCl(time, {pattern: 'dd MMM yyyy'}).toUpperCase().replace('SEPT', 'SEP')}`

type TabProps = {/** How many of the movements are rendered. */ drawn: number}

export const ParkingMovementsTab = observer(function ParkingMovementsTab({drawn}: TabProps) {
  const {monthSpend, user, account} = parkingHome()
  // Undefined and empty mean different things below. A default of [] would replace the retry with
  // the text for no transactions.
  const movements = user?.movements
  return (
    <>
      <View style={styles.card}>
        <View style={styles.fill}>
          <Text
            style={bodyTextStyle14(kitGreyText)}
          >{`Estacionamientos de ${formatDateEsCl(new Date(), {pattern: 'MMMM'})}`}</Text>
          <Text style={titleTextStyle24(kitNavyText)}>{pesosOrDash(monthSpend)}</Text>
          <Text style={bodyTextStyle14(kitGreyText)}>Gastado</Text>
        </View>
        <Picture name="car.svg" width={96} height={72} />
      </View>
      {!movements && <Retry title="No pudimos cargar tus movimientos" onPress={account.load} />}
      {!!movements?.length && (
        <View>
          {movements.slice(0, drawn).map((movement, index) => {
            // Days are compared as formatted text, so two payments at different hours of 5 March
            // 2024 both give "05 MAR 2024" and share a heading.
            const day = dayOf(movement.paidAt)
            // Compares with the row before, so a day gets one heading only if its movements are
            // adjacent: 5, 4, 5 March would show 5 March twice. The index fits the full list
            // because the slice starts at 0.
            const isNewDay = index === 0 || day !== dayOf(movements[index - 1]!.paidAt)
            return (
              <View key={index}>
                {isNewDay && (
                  <View style={styles.day}>
                    <Text style={captionTextStyle12(kitGreyText)}>{day}</Text>
                  </View>
                )}
                <MovementRow movement={movement} />
              </View>
            )
          })}
        </View>
      )}
      {movements?.length === 0 && (
        <Text style={[bodyTextStyle16(kitGreyText), styles.none]}>Aún no tienes transacciones</Text>
      )}
    </>
  )
})

/**
 * The receipt screen gets the whole movement as its parameter, not an id.
 */
function MovementRow({movement}: {movement: Movement}) {
  const {mall, mallCode, enteredAt, leftAt, amount} = movement
  return (
    <Tap onPress={() => openParkingScreen('receipt', {movement})} reach={0} style={styles.row}>
      <Picture name={mallIconForCode(mallCode)} width={40} height={40} />
      <View style={styles.fill}>
        <Text style={subtitleTextStyle({color: kitNavyText})}>{mall}</Text>
        <Text style={captionTextStyle12(kitGreyText)}>{`De ${hour(enteredAt)} a ${hour(leftAt)}`}</Text>
      </View>
      <Text style={subtitleTextStyle({color: kitNavyText})}>{pesosOrDash(amount)}</Text>
    </Tap>
  )
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    padding: 16,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
  },
  fill: {flex: 1, rowGap: 2},
  none: {textAlign: 'center', marginTop: 24},
  day: {
    alignSelf: 'flex-start',
    marginTop: 8,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 12,
    backgroundColor: kitBannerBlue,
  },
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12, paddingVertical: 12},
})
