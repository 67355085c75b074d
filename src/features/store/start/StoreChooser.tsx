import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {kitBannerBlue, kitBlue, kitCardBorder, kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle12, subtitleTextStyle} from '@/design/text'
import type {MapStation} from '@/features/stations'

type StoreChooserProps = {
  title: string
  question: string
  stations: MapStation[]
  onAnswer: (station?: MapStation) => void
}

/** Lets the user choose when several stores are near. */
export const StoreChooser = ({title, question, stations, onAnswer}: StoreChooserProps) => (
  <Sheet onClose={() => onAnswer()} style={styles.sheet}>
    <SheetHeader title={title} />
    <View>
      <Text style={bodyTextStyle14(kitGreyText)}>{question}</Text>
      <Heading size={20}>Estas cerca de estas tiendas, selecciona tu tienda</Heading>
    </View>
    {stations.map(station => (
      <StoreTile key={station.code} station={station} onPress={() => onAnswer(station)} />
    ))}
  </Sheet>
)

const StoreTile = ({station, onPress}: {station: MapStation; onPress: () => unknown}) => (
  <Tap onPress={onPress} reach={0} style={styles.tile}>
    <Picture name="lib/assets/tindra_home_icon.png" width={40} height={40} />
    <View style={styles.texts}>
      {!!station.heading && (
        <View style={styles.heading}>
          <Text style={mediumTextStyle12(kitBlue)}>{station.heading}</Text>
        </View>
      )}
      <Text style={subtitleTextStyle({color: kitNavyText})}>{station.stores[0]?.name}</Text>
      <Text style={bodyTextStyle14(kitGreyText)}>{station.address}</Text>
    </View>
    <Picture name="icon_chevron_right.svg" width={20} height={20} />
  </Tap>
)

const styles = StyleSheet.create({
  sheet: {paddingHorizontal: 20, paddingTop: 20, paddingBottom: 24, rowGap: 16},
  tile: {
    minHeight: 72,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 14,
    padding: 14,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
  },
  texts: {flex: 1, rowGap: 2, alignItems: 'flex-start'},
  heading: {paddingHorizontal: 8, paddingVertical: 2, borderRadius: 10, backgroundColor: kitBannerBlue},
})
