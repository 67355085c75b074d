import {StyleSheet, Text, View} from 'react-native'
import {kitBannerBlue, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, boldTextStyle} from '@/design/text'

export function ActivationNotice({onClose}: {onClose: () => void}) {
  return (
    <View style={styles.notice}>
      <Picture name="info-circle.svg" width={24} height={24} />
      <Text style={[bodyTextStyle14(kitNavyText), styles.text]}>
        <Text style={boldTextStyle(kitNavyText)}>{'Recuerda activar tu carga\n'}</Text>
        El saldo se actualizará cuando pases por el tótem.
      </Text>
      <Tap onPress={onClose} label="Cerrar aviso">
        <Picture name="close-gray.svg" width={20} height={20} />
      </Tap>
    </View>
  )
}

const styles = StyleSheet.create({
  notice: {
    flexDirection: 'row',
    columnGap: 8,
    marginHorizontal: 24,
    padding: 16,
    borderRadius: 16,
    backgroundColor: kitBannerBlue,
  },
  text: {flex: 1},
})
