import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {kitBannerBlue, kitBlack, kitErrorRed, kitNavy, kitWhite, withOpacity} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {Tap} from '../../../design/Tap'
import {boldTextStyle, mediumTextStyle, mediumTextStyle12} from '../../../design/text'
import type {PaymentMethod} from '../../../session/payments/paymentMethods'
import type {MethodListEditor} from './MethodListEditor'
import {setFavouritePaymentMethod} from './paymentMethodChanges'

type MethodRowProps = {method: PaymentMethod; editor: MethodListEditor; isMain?: boolean}

/** A card in the list in which it can be made the favourite or taken away. */
export const MethodRow = observer(function MethodRow({method, editor, isMain = false}: MethodRowProps) {
  const {name, lastDigits: digits} = method
  const isMarked = editor.isMarked(method)
  const canGo = editor.mode !== 'select' && editor.canRemove(method) && !isMarked
  return (
    <View style={styles.row}>
      {canGo && (
        <Tap onPress={() => editor.markForRemoval(method)} label={`Quitar ${name} ${digits}`} reach={10}>
          <Picture name="icon_remove_method.svg" width={24} height={24} />
        </Tap>
      )}
      <View style={styles.texts}>
        <Text style={mediumTextStyle(kitNavy)}>{name}</Text>
        <Text style={mediumTextStyle12(withOpacity(kitBlack, 0.6))}>{`**** **** **** ${digits}`}</Text>
      </View>
      {editor.mode === 'select' && (
        <Tap
          onPress={() => setFavouritePaymentMethod(method)}
          label={isMain ? 'Tarjeta principal' : `Hacer principal ${name} ${digits}`}
          reach={10}
        >
          <Picture name={isMain ? 'star-favorite.svg' : 'star.svg'} width={24} height={24} color={kitNavy} />
        </Tap>
      )}
      {isMarked && (
        <Tap onPress={editor.confirmRemoval} reach={8} style={styles.remove}>
          <Text style={boldTextStyle(kitWhite)}>Eliminar</Text>
        </Tap>
      )}
    </View>
  )
})

const styles = StyleSheet.create({
  row: {
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 18,
    backgroundColor: kitBannerBlue,
  },
  texts: {flex: 1},
  remove: {paddingHorizontal: 16, paddingVertical: 8, borderRadius: 12, backgroundColor: kitErrorRed},
})
