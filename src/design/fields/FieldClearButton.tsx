import {StyleSheet, View} from 'react-native'
import {kitWhite} from '../palette'
import {Picture} from '../Picture'
import {Tap} from '../Tap'

/** Empties the text field at whose end it stands. */
export function FieldClearButton({onTap, colour}: {onTap: () => unknown; colour: string}) {
  return (
    <Tap onPress={onTap} label="Borrar" reach={10} style={styles.target}>
      <View style={[styles.circle, {backgroundColor: colour}]}>
        <Picture name="lib/assets/svg/icon_close.svg" width={10} height={10} color={kitWhite} />
      </View>
    </Tap>
  )
}

const styles = StyleSheet.create({
  target: {paddingVertical: 14},
  circle: {width: 18, height: 18, borderRadius: 9, alignItems: 'center', justifyContent: 'center'},
})
