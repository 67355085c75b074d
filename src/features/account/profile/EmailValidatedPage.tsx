import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '../../../design/OrvelButton'
import {kitGreyText, kitNavyText} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {Screen} from '../../../design/Screen'
import {useScreenSize} from '../../../design/screen'
import {buildTextStyle, scaledDimension} from '../../../design/text'
import {profileForm} from './ProfileFormController'

export const EmailValidatedPage = observer(function EmailValidatedPage() {
  const {mail, emailValidation} = profileForm()
  const {width} = useScreenSize()
  return (
    <Screen
      hasBack={false}
      onBack={emailValidation.returnToProfile}
      bottom={
        <OrvelButton label="Ir a perfil" height={48} width={width / 2} onPressed={emailValidation.returnToProfile} />
      }
    >
      <View style={styles.middle}>
        <Picture name="lib/assets/state_success.png" height={100} />
        {scaledDimension(1)}
        <Text role="heading" style={buildTextStyle({color: kitNavyText, size: 24, weight: 700})}>
          Correo validado
        </Text>
        {scaledDimension(0.5)}
        <Text style={[buildTextStyle({color: kitGreyText}), styles.text]}>
          Tu correo {mail} ya fue {'\n'}validado y guardado en tu perfil de usuario
        </Text>
      </View>
    </Screen>
  )
})

const styles = StyleSheet.create({
  middle: {flex: 1, alignItems: 'center', justifyContent: 'center'},
  text: {textAlign: 'center'},
})
