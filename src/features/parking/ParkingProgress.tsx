import {StyleSheet, Text, View} from 'react-native'
import {OrvelLoader} from '../../design/OrvelLoader'
import {kitGreyText, kitNavyText} from '../../design/palette'
import {Picture} from '../../design/Picture'
import {Screen} from '../../design/Screen'
import {bodyTextStyle16, captionTextStyle12, titleTextStyle24} from '../../design/text'

type ParkingProgressProps = {
  title: string
  text?: string
  /** In the place of the loader, when all is done. */ picture?: string
}

/** While a request runs nobody can leave. */
export function ParkingProgress({title, text, picture}: ParkingProgressProps) {
  return (
    <Screen
      hasBack={false}
      onBack={() => {}}
      bottom={
        <Text style={[captionTextStyle12(kitGreyText), styles.centred]}>
          Tus datos están protegidos 🔒{'\n'}Utilizamos un sistema encriptado pensado en tu seguridad.
        </Text>
      }
      contentStyle={styles.content}
    >
      {picture ? <Picture name={picture} width={64} height={64} /> : <OrvelLoader size={80} />}
      <View style={styles.texts}>
        <Text role="status" style={[titleTextStyle24(kitNavyText), styles.centred]}>
          {title}
        </Text>
        {!!text && <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>{text}</Text>}
      </View>
    </Screen>
  )
}

const styles = StyleSheet.create({
  content: {alignItems: 'center', paddingTop: 120},
  texts: {marginTop: 32, rowGap: 16},
  centred: {textAlign: 'center'},
})
