import {observer} from 'mobx-react-lite'
import {Text} from 'react-native'
import {kitBlue, kitNavyText} from '../../design/palette'
import {Screen} from '../../design/Screen'
import {Tap} from '../../design/Tap'
import {buildTextStyle, scaledDimension} from '../../design/text'
import {userDataState} from '../../session/appState'
import {signOut, useTermsPrompts} from '../account'

export const HomeScreen = observer(function HomeScreen() {
  useTermsPrompts()
  const {nombre} = userDataState.current.usuario
  return (
    <Screen
      hasBack={false}
      action={
        <Tap onPress={signOut}>
          <Text style={buildTextStyle({color: kitBlue, size: 14, weight: 500})}>Cerrar sesión</Text>
        </Tap>
      }
    >
      <Text role="heading" style={buildTextStyle({color: kitNavyText, size: 24, weight: 700})}>
        ¡Hola {nombre}! 👋
      </Text>
      {scaledDimension(1)}
      <Text style={buildTextStyle({color: kitNavyText, size: 18, weight: 700})}>¿Qué quieres hacer hoy?</Text>
    </Screen>
  )
})
