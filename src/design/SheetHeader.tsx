import {StyleSheet, Text, View} from 'react-native'
import {useClose} from './overlays/closing'
import {kitBannerBlue, kitBlue, kitNavyText} from './palette'
import {Picture} from './Picture'
import {Tap} from './Tap'
import {titleTextStyle16} from './text'

/** The title of a sheet; the button at its end closes the sheet around it. */
export function SheetHeader({title, icon = 'blue_close_icon.svg'}: {title: string; icon?: string}) {
  const close = useClose()
  return (
    <View style={styles.row}>
      <Text role="heading" style={[titleTextStyle16(kitNavyText), styles.title]}>
        {title}
      </Text>
      <Tap onPress={() => close()} label="Cerrar" style={styles.close}>
        <Picture name={icon} width={20} height={20} color={kitBlue} />
      </Tap>
    </View>
  )
}

const styles = StyleSheet.create({
  row: {alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', columnGap: 12},
  title: {flex: 1},
  close: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: kitBannerBlue,
  },
})
