/*
 * Fills the space of its parent with a centred error notice and a retry button. It holds no state:
 * the caller supplies `onRetry` and decides when this view gives way to the products.
 */
import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '../../../design/OrvelButton'
import {kitDisabledText, kitGreyText, kitNavyText} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {bodyTextStyle16, titleTextStyle20} from '../../../design/text'

type CatalogErrorViewProps = {message?: string; onRetry: () => unknown}

/**
 * The default message applies only when `message` is undefined; an empty string would leave the
 * line blank.
 */
export function CatalogErrorView({
  message = 'Hubo un problema al cargar los productos',
  onRetry,
}: CatalogErrorViewProps) {
  return (
    <View style={styles.view}>
      <Picture name="lib/assets/svg/error_circle.svg" width={64} height={64} color={kitDisabledText} />
      <Text role="heading" style={[titleTextStyle20(kitNavyText), styles.text]}>
        Oops! Algo salió mal
      </Text>
      <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>{message}</Text>
      <View style={styles.button}>
        <OrvelButton label="Reintentar" onPressed={onRetry} height={48} width={160} />
      </View>
    </View>
  )
}

/**
 * The bottom padding of 80 lifts the centred group 40 above the true middle.
 */
const styles = StyleSheet.create({
  view: {flex: 1, alignItems: 'center', justifyContent: 'center', rowGap: 12, paddingHorizontal: 40, paddingBottom: 80},
  text: {textAlign: 'center'},
  button: {marginTop: 12},
})
