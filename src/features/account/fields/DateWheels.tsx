import {useRef, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {kitNavyText} from '../../../design/palette'
import {appTextStyle} from '../../../design/text'
import {Wheel} from '../../../design/Wheel'

const firstYear = 1900
const years = Array.from({length: new Date().getFullYear() + 10 - firstYear}, (_, row) => String(firstYear + row))
const months = 'enero febrero marzo abril mayo junio julio agosto septiembre octubre noviembre diciembre'.split(' ')
const days = Array.from({length: 31}, (_, row) => String(row + 1))

const daysIn = (year: number, month: number) => new Date(year, month + 1, 0).getDate()

/** Day, month and year on three wheels. */
export function DateWheels({startsAt, onChange}: {startsAt: Date; onChange: (day: Date) => void}) {
  const [shown, setShown] = useState(startsAt)
  // Two wheels may still be rolling at the same time.
  const chosen = useRef(startsAt)
  const turn = (change: {year?: number; month?: number; day?: number}) => {
    const {year, month, day} = {
      year: chosen.current.getFullYear(),
      month: chosen.current.getMonth(),
      day: chosen.current.getDate(),
      ...change,
    }
    chosen.current = new Date(year, month, Math.min(day, daysIn(year, month)))
    setShown(chosen.current)
    onChange(chosen.current)
  }
  const look = {
    height: 300,
    itemExtent: 40,
    textStyle: {...appTextStyle(kitNavyText, 400, 18), textAlign: 'center'},
  } as const
  const [year, month] = [shown.getFullYear(), shown.getMonth()]
  return (
    <View style={styles.wheels}>
      <View style={styles.narrow}>
        <Wheel
          {...look}
          label="Día"
          items={days.slice(0, daysIn(year, month))}
          selected={shown.getDate() - 1}
          onTurn={row => turn({day: row + 1})}
        />
      </View>
      <View style={styles.wide}>
        <Wheel {...look} label="Mes" items={months} selected={month} onTurn={row => turn({month: row})} />
      </View>
      <View style={styles.narrow}>
        <Wheel
          {...look}
          label="Año"
          items={years}
          selected={year - firstYear}
          onTurn={row => turn({year: firstYear + row})}
        />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  wheels: {flexDirection: 'row', height: 300},
  narrow: {flex: 2},
  wide: {flex: 3},
})
