import {useEffect, useRef, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {kitNavyText} from '@/design/palette'
import {appTextStyle} from '@/design/text'
import {Wheel} from '@/design/fields/Wheel'
import {months} from '@/values/dates'

const firstYear = 1900
const years = Array.from({length: new Date().getFullYear() + 10 - firstYear}, (_, row) => String(firstYear + row))
const days = Array.from({length: 31}, (_, row) => String(row + 1))

type Turned = {year: number; month: number; day: number}

const lastDayOf = ({year, month}: Turned) => new Date(year, month + 1, 0).getDate()

/** Day, month and year on three wheels. */
export function DateWheels({startsAt, onChange}: {startsAt: Date; onChange: (day: Date) => void}) {
  const [turned, setTurned] = useState<Turned>(() => ({
    year: startsAt.getFullYear(),
    month: startsAt.getMonth(),
    day: startsAt.getDate(),
  }))
  // While two wheels turn at the same time, each change has to include the previous one, which `turned` may still lack.
  const latest = useRef(turned)
  const turn = (change: Partial<Turned>) => {
    const now = {...latest.current, ...change}
    latest.current = now
    setTurned(now)
    onChange(new Date(now.year, now.month, Math.min(now.day, lastDayOf(now))))
  }

  // Corrects a day that the month does not have. The delay keeps the 31st while the month wheel only passes February.
  useEffect(() => {
    const last = lastDayOf(turned)
    if (turned.day <= last) return
    const timer = setTimeout(() => turn({day: last}), 400)
    return () => clearTimeout(timer)
  })

  const look = {
    height: 300,
    itemExtent: 40,
    textStyle: {...appTextStyle(kitNavyText, 400, 18), textAlign: 'center'},
  } as const
  return (
    <View style={styles.wheels}>
      <View style={styles.narrow}>
        <Wheel {...look} label="Día" items={days} selected={turned.day - 1} onTurn={row => turn({day: row + 1})} />
      </View>
      <View style={styles.wide}>
        <Wheel {...look} label="Mes" items={months} selected={turned.month} onTurn={row => turn({month: row})} />
      </View>
      <View style={styles.narrow}>
        <Wheel
          {...look}
          label="Año"
          items={years}
          selected={turned.year - firstYear}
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
