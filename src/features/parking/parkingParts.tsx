/*
 * Gives parking a section heading, a car's display name and the pictures of malls. The two picture
 * lookups differ: names are searched for a known part, while codes must match a key exactly, and
 * each has its own fallback.
 */
import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {Heading} from '@/design/Heading'
import type {Car} from './parkingApi'

export function SectionTitle({title, end}: {title: string; end?: ReactNode}) {
  return (
    <View style={styles.title}>
      <Heading size={16} style={styles.texts}>
        {title}
      </Heading>
      {end}
    </View>
  )
}

/** Returns the alias, or a general name for a car without one. */
export const nameOfCar = ({alias}: Car) => alias || 'Mi auto'

/**
 * Matched in order against the lower-cased name, so the parts must be lower case: 'Mall Marina'
 * contains 'marina' and gives mallmarina_icon.svg.
 */
const mallPictures: [part: string, picture: string][] = [
  ['curico', 'mallcurico_icon.svg'],
  ['centro', 'malldelcentro_icon.svg'],
  ['marina', 'mallmarina_icon.svg'],
]

/** Returns the picture of the largest partner for an unknown name. */
export const mallIconForName = (name = '') =>
  mallPictures.find(([part]) => name.toLowerCase().includes(part))?.[1] ?? 'mallplaza_icon.svg'

/**
 * Keys are case-sensitive, so both spellings of a mall are listed.
 */
const mallCodes: Record<string, string> = {
  MallCurico: 'mallcurico_icon.svg',
  mallCurico: 'mallcurico_icon.svg',
  MallCentro: 'malldelcentro_icon.svg',
  mallDelCentro: 'malldelcentro_icon.svg',
  MallMarina: 'mallmarina_icon.svg',
  mallMarina: 'mallmarina_icon.svg',
}

export const mallIconForCode = (code = '') => mallCodes[code] ?? 'icon_parking_mall.svg'

const styles = StyleSheet.create({
  texts: {flex: 1},
  title: {flexDirection: 'row', alignItems: 'center', columnGap: 12, minHeight: 32},
})
