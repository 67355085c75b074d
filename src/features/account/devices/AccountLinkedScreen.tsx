import {StyleSheet, Text, View} from 'react-native'
import {kitGreyText, kitNavyText} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {Screen} from '../../../design/Screen'
import {useScreenSize} from '../../../design/screen'
import {buildTextStyle, scaledDimension} from '../../../design/text'

export function AccountLinkedScreen({browserName}: {browserName: string}) {
  const {width} = useScreenSize()
  return (
    <Screen hasBack={false} margin={width * 0.064}>
      <View style={styles.middle}>
        <Picture name="account_linked_successfully.svg" width="70%" />
        {scaledDimension(1)}
        <Text role="heading" style={[buildTextStyle({color: kitNavyText, size: 24, weight: 700}), styles.text]}>
          {'¡Tu cuenta fue vinculada con\néxito!'}
        </Text>
        {scaledDimension(0.5)}
        <Text style={[buildTextStyle({color: kitGreyText}), styles.text]}>
          Ahora ya puedes usar tu perfil Orvel en {browserName}
        </Text>
      </View>
    </Screen>
  )
}

const styles = StyleSheet.create({
  middle: {flex: 1, alignItems: 'center', justifyContent: 'center'},
  text: {textAlign: 'center'},
})
