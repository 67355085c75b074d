import {useEffect, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '../../../design/OrvelButton'
import {kitBlue, kitGreyText, kitNavyText} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {Screen} from '../../../design/Screen'
import {Tap} from '../../../design/Tap'
import {buildTextStyle, scaledDimension} from '../../../design/text'
import {callSupport} from '../../../network/support'
import {forgetUser} from '../../../session/appState'
import {goToHQ, signOutLocally} from '../../../session/home'
import {logContactCentreCall} from './deletionEvents'

const farewellMs = 5000

export function AccountDeletedScreen() {
  useEffect(() => {
    // At once: the app may be closed before the farewell is over.
    void forgetUser()
    const timer = setTimeout(signOutLocally, farewellMs)
    return () => clearTimeout(timer)
  }, [])
  return (
    <ResultScreen
      picture="img_delete_account_ok.svg"
      title="¡Te vamos a extrañar!"
      text="Recuerda que siempre puedes volver a usar app Orvel y disfrutar de nuestros beneficios y descuentos."
    />
  )
}

type AccountNotDeletedProps = {route: {params: {message: string; canCall: boolean}}}

export function AccountNotDeletedScreen({route}: AccountNotDeletedProps) {
  const {message, canCall} = route.params
  return (
    <ResultScreen
      picture="img_cant_delete_account_with_wallet.svg"
      title="Tu cuenta no pudo ser eliminada"
      text={message}
      action={
        <Tap onPress={() => goToHQ()} reach={8}>
          <Text style={buildTextStyle({color: kitBlue, size: 14, weight: 500})}>Salir</Text>
        </Tap>
      }
      bottom={
        canCall && (
          <OrvelButton label="Llamar ahora" height={48} width={Infinity} onPressed={callContactCentreAfterRefusal} />
        )
      }
    />
  )
}

function callContactCentreAfterRefusal() {
  logContactCentreCall()
  return callSupport()
}

type ResultScreenProps = {picture: string; title: string; text: string; action?: ReactNode; bottom?: ReactNode}

/** Cannot be left by the system's back. */
function ResultScreen({picture, title, text, action, bottom}: ResultScreenProps) {
  return (
    <Screen hasBack={false} onBack={() => {}} action={action} bottom={bottom}>
      <View style={styles.middle}>
        <Picture name={picture} width="70%" />
        {scaledDimension(1)}
        <Text role="heading" style={[buildTextStyle({color: kitNavyText, size: 32, weight: 700}), styles.text]}>
          {title}
        </Text>
        {scaledDimension(0.5)}
        <Text style={[buildTextStyle({color: kitGreyText}), styles.text]}>{text}</Text>
      </View>
    </Screen>
  )
}

const styles = StyleSheet.create({
  middle: {flex: 1, alignItems: 'center', justifyContent: 'center'},
  text: {textAlign: 'center'},
})
