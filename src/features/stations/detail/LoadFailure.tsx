import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '../../../design/OrvelButton'
import {OrvelButtonStyle} from '../../../design/OrvelButtonStyle'
import {kitGreyText, kitNavyText} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {bodyTextStyle14, subtitleTextStyle} from '../../../design/text'

/** In the place of what could not be loaded; without a way to try again where that is of no use. */
export function LoadFailure({onRetry}: {onRetry?: () => unknown}) {
  return (
    <View style={styles.failure}>
      <Picture name="alert_circle.svg" width={40} height={40} />
      <Text style={[subtitleTextStyle({color: kitNavyText}), styles.centred]}>No es posible cargar la información</Text>
      <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>Por favor inténtalo nuevamente.</Text>
      {onRetry && (
        <View style={styles.retry}>
          <OrvelButton wide label="Reintentar" style={OrvelButtonStyle.outlined} onPressed={onRetry} />
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  failure: {alignItems: 'center', rowGap: 4},
  centred: {textAlign: 'center'},
  retry: {alignSelf: 'stretch', marginTop: 20},
})
