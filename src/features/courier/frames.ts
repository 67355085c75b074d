import {StyleSheet} from 'react-native'
import {kitBlue, kitCardBorder, kitWhite} from '@/design/palette'

/** The frame of a card in a list: a shipment, a point or a destination. */
export const frames = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    padding: 12,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: kitCardBorder,
    backgroundColor: kitWhite,
  },
  chosen: {borderColor: kitBlue},
})
