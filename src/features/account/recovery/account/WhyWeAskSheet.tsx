/*
 * Explains in a bottom sheet why the identity card and the face are needed, and warns that payment
 * methods are deleted with the recovery. `showWhyWeAsk` opens the sheet through `ask` and returns
 * a promise that carries no value, so a caller can learn that the sheet was closed but not how.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {Notice} from '@/design/notices/Notice'
import {DialogCloseButton} from '@/design/overlays/dialogParts'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {bodyTextStyle16, mediumTextStyle, scaledDimension} from '@/design/text'

/**
 * The button's `onClose` is wrapped so that nothing the press passes along reaches `answer` as an
 * argument.
 */
export const showWhyWeAsk = (): Promise<void> =>
  ask(
    answer => (
      <Sheet onClose={answer} radius={24} dim={0.75} style={styles.sheet}>
        <WhyWeAskSheet onClose={() => answer()} />
      </Sheet>
    ),
    'sheet',
  ).answered

/**
 * The long explanation is a string within braces because JSX text would fold its blank line into a
 * single space. `onClose` serves the "Entendido" button alone; the close button at the top gets no
 * handler from here.
 */
function WhyWeAskSheet({onClose}: {onClose: () => void}) {
  return (
    <>
      <DialogCloseButton />
      <View style={styles.picture}>
        <Picture name="img_recover_account_info.svg" width={140} height={140} />
      </View>
      <Heading size={20} style={styles.centred}>
        ¿Por qué te pedimos estos datos?
      </Heading>
      {scaledDimension(0.5)}
      <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>
        {
          'Por tu seguridad, solicitamos tu cédula e imagen facial para crear una huella digital y confirmar tu identidad.  \n\nEsto facilitará futuros cambios de PIN y la recuperación de tu cuenta.'
        }
      </Text>
      {scaledDimension(1)}
      <Notice kind="warning">
        <Text style={mediumTextStyle(kitNavyText)}>Por tu seguridad: </Text>
        Tus métodos de pago serán borrados al recuperar tu cuenta.
      </Notice>
      {scaledDimension(1)}
      <OrvelButton label="Entendido" wide onPressed={onClose} />
    </>
  )
}

/**
 * `paddingTop` wins over `padding` for the upper edge, which gives 16 at the top and 24 on the
 * other sides.
 */
const styles = StyleSheet.create({
  sheet: {padding: 24, paddingTop: 16},
  picture: {alignItems: 'center'},
  centred: {textAlign: 'center'},
})
