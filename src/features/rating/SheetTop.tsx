import {StyleSheet, View} from 'react-native'
import {useClose} from '../../design/overlays/closing'
import {kitBlack, kitSurfaceBlue} from '../../design/palette'
import {Picture} from '../../design/Picture'
import {Tap} from '../../design/Tap'

/** The cross that closes the sheet around it. */
export function SheetTop() {
  const close = useClose()
  return (
    <View style={styles.row}>
      <Tap onPress={() => close()} label="Cerrar" style={styles.button}>
        <Picture name="lib/assets/svg/icon_close.svg" width={20} height={20} color={kitBlack} />
      </Tap>
    </View>
  )
}

const styles = StyleSheet.create({
  row: {alignItems: 'flex-end'},
  button: {padding: 10, borderRadius: 35, backgroundColor: kitSurfaceBlue},
})
