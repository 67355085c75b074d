import {StyleSheet, Text, View} from 'react-native'
import {withThousandsDots} from '@/values/thousands'
import {kitCardBorder, kitGreyText, kitNavyText, kitWhite} from '../palette'
import {Picture} from '../Picture'
import {captionTextStyle12, mediumTextStyle} from '../text'
import type {AnyText} from '@/values/records'

export function PointsBadge({caption, points}: {caption: AnyText; points: number}) {
  return (
    <View style={styles.badge}>
      <Picture name="lib/assets/svg/logo_brio_orvel.svg" width={48} />
      <Text style={[captionTextStyle12(kitGreyText), styles.caption]}>{caption}</Text>
      <View style={styles.right}>
        <View style={styles.points}>
          <Picture name="lib/assets/svg/icon_points_plus.svg" width={8} height={8} />
          <Text style={mediumTextStyle(kitNavyText)}>{withThousandsDots(points)}</Text>
        </View>
        <Text style={captionTextStyle12(kitGreyText)}>Puntos</Text>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    padding: 16,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: kitCardBorder,
    backgroundColor: kitWhite,
  },
  caption: {flex: 1},
  right: {alignItems: 'flex-end'},
  points: {flexDirection: 'row', alignItems: 'center', columnGap: 2},
})
