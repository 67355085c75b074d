/*
 * Asks in a sheet whether a car should really be deleted and reports the choice. It deletes
 * nothing itself: the caller acts on `true`. The name and the plate are both shown, so that the
 * user can tell which car is meant.
 */
import {StyleSheet, Text, View} from 'react-native'
import {DialogCloseButton, DialogTitle} from '@/design/overlays/dialogParts'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitErrorRed, kitGreyText} from '@/design/palette'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {bodyTextStyle14} from '@/design/text'
import {fontFace} from '@/platform/phone/fonts'
import type {Car} from './parkingApi'
import {nameOfCar} from './parkingParts'

/**
 * Resolves only after the sheet is answered or closed, so a caller can await it directly in a
 * condition.
 */
export async function askBeforeDeletingCar(car: Car): Promise<boolean> {
  // The buttons and `onClose` share one `answer` function, so closing the sheet settles the same
  // promise as a button does.
  const {answered} = ask<boolean>(
    answer => (
      <Sheet onClose={answer} style={styles.sheet}>
        <DialogCloseButton />
        <DialogTitle text="¿Quieres eliminar tu auto?" />
        <Text style={[bodyTextStyle14(kitGreyText), styles.text]}>
          Si eliminas tu auto <Text style={styles.strong}>{nameOfCar(car)}</Text>, patente{' '}
          <Text style={styles.strong}>{car.id}</Text>, el acceso automático a estacionamientos no funcionará.
        </Text>
        <View style={styles.buttons}>
          <OrvelButton label="Cancelar" style={OrvelButtonStyle.text} wide onPressed={() => answer(false)} />
          <OrvelButton
            label="Eliminar auto"
            style={OrvelButtonStyle.primary.copyWith({enabledFillColor: kitErrorRed, enabledBorderColor: kitErrorRed})}
            wide
            onPressed={() => answer(true)}
          />
        </View>
      </Sheet>
    ),
    'sheet',
  )
  // Closing the sheet may leave no answer. `!!` turns that into `false`, so only the delete button
  // leads to a deletion.
  return !!(await answered)
}

const styles = StyleSheet.create({
  sheet: {paddingHorizontal: 24, paddingVertical: 16, rowGap: 8},
  text: {textAlign: 'center'},
  strong: fontFace(700),
  buttons: {marginTop: 16, rowGap: 8},
})
