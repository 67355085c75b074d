/*
 * Turns the states that the store has registered for an order into a vertical list of steps, under
 * a header with the message of the current one. The mark of a step depends on its `estado`: a
 * check for `done`, a spinner for `ongoing` and an empty circle for `ahead`. Dashed lines join the
 * steps.
 */
import {Fragment} from 'react'
import {ActivityIndicator, StyleSheet, Text, View} from 'react-native'
import {kitCardBorder, kitGreen, kitGreyText, kitNavyText, kitOptionBorder, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'
import {currentStep, type StoreOrder} from './storeOrder'

/** The steps of the preparation, and the message of the present one. */
export function OrderProgress({order}: {order: StoreOrder}) {
  // The record is keyed by state, and its key order is not relied on: steps with `orden` 2, 1, 3
  // are shown as 1, 2, 3. `filter` also makes a new array, so the sorting leaves the order
  // untouched. `orden` serves as React key further down and must be unique within an order.
  const steps = Object.values(order.registroEstadosTienda)
    .filter(step => step !== undefined)
    .sort((one, other) => one.orden - other.orden)
  // Without any step the whole card is left out, the header with its message included.
  if (!steps.length) return null
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <Picture name="lib/assets/4x/4x_seguimiento.png" width={48} height={48} />
        <Text role="status" style={[mediumTextStyle(kitNavyText), styles.message]}>
          {currentStep(order)?.mensajeUsuario}
        </Text>
      </View>
      <View style={styles.steps}>
        {steps.map(({orden, estado, glosa}, index) => (
          <Fragment key={orden}>
            <View style={styles.step}>
              <View style={[styles.mark, (estado === 'done' || estado === 'ongoing') && styles.green]}>
                {estado === 'done' && <Picture name="black_check.svg" width={14} height={14} />}
                {estado === 'ongoing' && <ActivityIndicator size={12} color={kitNavyText} />}
                {estado === 'ahead' && <Picture name="lib/assets/radio_button_off.png" width={22} height={22} />}
              </View>
              <Text style={bodyTextStyle14(estado === 'done' ? kitNavyText : kitGreyText)}>{glosa}</Text>
            </View>
            {index < steps.length - 1 && <View style={styles.line} />}
          </Fragment>
        ))}
      </View>
    </View>
  )
}

/**
 * The numbers of `mark` and `line` belong together: a mark is 22 wide, so the margin of 11 puts
 * the dashed line under its centre. Change both at once.
 */
const styles = StyleSheet.create({
  card: {borderRadius: 12, backgroundColor: kitWhite},
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 10,
    padding: 16,
    borderBottomWidth: 1,
    borderColor: kitCardBorder,
  },
  message: {flex: 1},
  steps: {paddingHorizontal: 24, paddingVertical: 16},
  step: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  mark: {width: 22, height: 22, alignItems: 'center', justifyContent: 'center', borderRadius: 11},
  green: {backgroundColor: kitGreen},
  line: {height: 24, width: 1, marginLeft: 11, borderLeftWidth: 1, borderStyle: 'dashed', borderColor: kitOptionBorder},
})
