import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {kitBannerBlue, kitCardBorder, kitGreyText, kitNavyText, kitWhite} from '../../design/palette'
import {Picture} from '../../design/Picture'
import {buildTextStyle} from '../../design/text'

type TileProps = {picture: string; title: string; text: string; end?: ReactNode; children?: ReactNode}

/** A picture, two lines beside it, and what stands at the end. */
export function ParkingTileCard({picture, title, text, end, children}: TileProps) {
  return (
    <View style={styles.card}>
      <View style={styles.line}>
        <View style={styles.plate}>
          <Picture name={picture} width={24} height={24} />
        </View>
        <View style={styles.texts}>
          <Text style={buildTextStyle({color: kitNavyText, weight: 500})}>{title}</Text>
          <Text style={buildTextStyle({color: kitGreyText, size: 14})}>{text}</Text>
        </View>
        {end}
      </View>
      {children}
    </View>
  )
}

export function SectionTitle({title, end}: {title: string; end?: ReactNode}) {
  return (
    <View style={styles.title}>
      <Text role="heading" style={[buildTextStyle({color: kitNavyText, weight: 700}), styles.texts]}>
        {title}
      </Text>
      {end}
    </View>
  )
}

const mallPictures: [part: string, picture: string][] = [
  ['curico', 'mallcurico_icon.svg'],
  ['centro', 'malldelcentro_icon.svg'],
  ['marina', 'mallmarina_icon.svg'],
]

/** By its name; whoever is none of the three is taken for the largest partner. */
export const mallIconForName = (name: string) =>
  mallPictures.find(([part]) => name.toLowerCase().includes(part))?.[1] ?? 'mallplaza_icon.svg'

const mallCodes: Record<string, string> = {
  MallCurico: 'mallcurico_icon.svg',
  mallCurico: 'mallcurico_icon.svg',
  MallCentro: 'malldelcentro_icon.svg',
  mallDelCentro: 'malldelcentro_icon.svg',
  MallMarina: 'mallmarina_icon.svg',
  mallMarina: 'mallmarina_icon.svg',
}

export const mallIconForCode = (code: string) => mallCodes[code] ?? 'icon_parking_mall.svg'

const styles = StyleSheet.create({
  card: {
    padding: 16,
    rowGap: 12,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  line: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  plate: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: kitBannerBlue,
  },
  texts: {flex: 1},
  title: {flexDirection: 'row', alignItems: 'center', columnGap: 12, minHeight: 32},
})
