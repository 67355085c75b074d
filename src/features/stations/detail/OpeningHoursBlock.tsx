import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitErrorRed, kitGreyText, kitNavyText} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, buildTextStyle, mediumTextStyle} from '@/design/text'
import type {OpeningHours} from '../data'
import {buildWeekHours, findNextOpening, isClosedDay, runningHours, type WeekDayHours} from '../data/openingHours'
import {Chevron} from './Chevron'
import {Folding} from './Folding'

export const openGreen = '#0FAF8F'

/** Shows whether a station is open and until when. A tap opens the hours of the whole week. */
export function OpeningHoursBlock({hours}: {hours: OpeningHours[]}) {
  const [isOpen, setIsOpen] = useState(false)
  const running = runningHours(hours)
  const week = buildWeekHours(hours)
  return (
    <View>
      <Tap onPress={() => setIsOpen(!isOpen)} expanded={isOpen} style={styles.row}>
        <Text style={bodyTextStyle14(kitGreyText)}>
          <Text style={mediumTextStyle(running ? openGreen : kitErrorRed)}>{running ? 'Abierto' : 'Cerrado'}</Text>
          <Text>{running ? ` · Cierra a las ${running.closing}` : nextOpeningText(week)}</Text>
        </Text>
        <Chevron isOpen={isOpen} />
      </Tap>
      <Folding isOpen={isOpen}>
        <View style={styles.week}>
          {week.map(day => (
            <Day key={day.day} {...day} />
          ))}
        </View>
      </Folding>
    </View>
  )
}

function nextOpeningText(week: WeekDayHours[]): string {
  const next = findNextOpening(week)
  if (!next) return ''
  const {day, daysAhead} = next
  return daysAhead < 2 ? ` · Abre a las ${day.opening}` : ` · Abre el ${day.day.toLowerCase()} a las ${day.opening}`
}

function Day(hours: WeekDayHours) {
  const {day, isToday, opening, closing} = hours
  const style = buildTextStyle({color: isToday ? kitNavyText : kitGreyText, size: 14, weight: isToday ? 500 : 400})
  return (
    <View style={styles.day}>
      <Text style={[style, styles.stretch]}>{day}</Text>
      <Text style={style}>{isClosedDay(hours) ? 'Cerrado' : `${opening} - ${closing}`}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', columnGap: 4},
  week: {rowGap: 4, paddingTop: 8},
  day: {flexDirection: 'row'},
  stretch: {flex: 1},
})
