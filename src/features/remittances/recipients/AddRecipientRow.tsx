import {StyleSheet, Text, View} from 'react-native'
import {kitCardBorder} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {accentTextStyle} from '@/design/text'

export function AddRecipientRow({onPress}: {onPress: () => unknown}) {
  return (
    <Tap onPress={onPress} reach={0} style={styles.row}>
      <View style={styles.box}>
        <Picture name="plus_sign" width={24} height={24} />
      </View>
      <Text style={accentTextStyle()}>Agregar destinatario</Text>
    </Tap>
  )
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 16, paddingHorizontal: 12, paddingVertical: 8},
  box: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 12,
  },
})
