import {StyleSheet, Text, View} from 'react-native'
import {DialogCloseButton} from '../../../../design/overlays/dialogParts'
import {OrvelButton} from '../../../../design/OrvelButton'
import {kitGreyText, kitNavyText} from '../../../../design/palette'
import {Picture} from '../../../../design/Picture'
import {ask} from '../../../../design/questions'
import {Sheet} from '../../../../design/Sheet'
import {
  bodyTextStyle14,
  bodyTextStyle16,
  mediumTextStyle,
  scaledDimension,
  titleTextStyle20,
} from '../../../../design/text'

export const showWhyWeAsk = (): Promise<void> =>
  ask(
    answer => (
      <Sheet onClose={answer} radius={24} dim={0.75} style={styles.sheet}>
        <WhyWeAskSheet onClose={() => answer()} />
      </Sheet>
    ),
    'sheet',
  ).answered

function WhyWeAskSheet({onClose}: {onClose: () => void}) {
  return (
    <>
      <DialogCloseButton />
      <View style={styles.picture}>
        <Picture name="img_recover_account_info.svg" width={140} height={140} />
      </View>
      <Text role="heading" style={[titleTextStyle20(kitNavyText), styles.centred]}>
        ¿Por qué te pedimos estos datos?
      </Text>
      {scaledDimension(0.5)}
      <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>
        {
          'Por tu seguridad, solicitamos tu cédula e imagen facial para crear una huella digital y confirmar tu identidad.  \n\nEsto facilitará futuros cambios de PIN y la recuperación de tu cuenta.'
        }
      </Text>
      {scaledDimension(1)}
      <View style={styles.notice}>
        <Picture name="lib/assets/read_only_yellow_triangle.png" size={24} />
        <Text style={[bodyTextStyle14(kitNavyText), styles.noticeText]}>
          <Text style={mediumTextStyle(kitNavyText)}>Por tu seguridad: </Text>
          Tus métodos de pago serán borrados al recuperar tu cuenta.
        </Text>
      </View>
      {scaledDimension(1)}
      <OrvelButton label="Entendido" wide onPressed={onClose} />
    </>
  )
}

const styles = StyleSheet.create({
  sheet: {padding: 24, paddingTop: 16},
  picture: {alignItems: 'center'},
  centred: {textAlign: 'center'},
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    padding: 16,
    borderRadius: 16,
    backgroundColor: '#FFF8E6',
  },
  noticeText: {flex: 1},
})
