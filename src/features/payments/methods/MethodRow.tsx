/*
 * Shows one row of the editable list and lets the editor's mode decide which controls it carries.
 * In 'select' mode the row ends in a star that sets the favourite; after that a minus before the
 * picture marks the row, and the marked row swaps its minus for "Eliminar". The mode and the mark
 * live in the editor that the rows are given, so marking one row redraws the others.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text} from 'react-native'
import {kitErrorRed, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {boldTextStyle} from '@/design/text'
import type {PaymentMethod} from '@/session/paymentMethods/paymentMethods'
import type {MethodListEditor} from './MethodListEditor'
import {PaymentMethodTile} from './PaymentMethodTile'
import {setFavouritePaymentMethod} from './paymentMethodChanges'

type MethodRowProps = {method: PaymentMethod; editor: MethodListEditor; isMain?: boolean}

/** A payment method that can be made the favourite or removed. */
export const MethodRow = observer(function MethodRow({method, editor, isMain = false}: MethodRowProps) {
  const {name, lastDigits: digits} = method
  const isMarked = editor.isMarked(method)
  // The minus stays on the other rows while one is marked. With cards A and B and A marked, B
  // still has its minus, and tapping it moves the mark to B.
  const canGo = editor.mode !== 'select' && editor.canRemove(method) && !isMarked
  // This fragment is truthy even when it is empty, as on unmarked rows in 'edit' mode, so the tile
  // never falls back to its radio button here.
  const action = (
    <>
      {editor.mode === 'select' && (
        <Tap
          onPress={() => setFavouritePaymentMethod(method)}
          label={isMain ? 'Tarjeta principal' : `Marcar ${name} ${digits} como tarjeta principal`}
          reach={10}
        >
          <Picture name={isMain ? 'star-favorite.svg' : 'star.svg'} width={24} height={24} />
        </Tap>
      )}
      {isMarked && (
        <Tap onPress={editor.confirmRemoval} reach={8} style={styles.remove}>
          <Text style={boldTextStyle(kitWhite)}>Eliminar</Text>
        </Tap>
      )}
    </>
  )
  const removal = canGo && (
    <Tap onPress={() => editor.markForRemoval(method)} label={`Quitar ${name} ${digits}`} reach={10}>
      <Picture name="icon_remove_method.svg" width={24} height={24} />
    </Tap>
  )
  return <PaymentMethodTile method={method} mask="**** **** **** " action={action} leading={removal} />
})

const styles = StyleSheet.create({
  remove: {paddingHorizontal: 16, paddingVertical: 8, borderRadius: 12, backgroundColor: kitErrorRed},
})
