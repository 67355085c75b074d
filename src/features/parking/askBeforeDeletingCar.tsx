import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {DialogCloseButton, DialogTitle} from '../../design/dialogParts'
import {OrvelButton} from '../../design/OrvelButton'
import {OrvelButtonStyle} from '../../design/OrvelButtonStyle'
import {kitErrorRed} from '../../design/palette'
import {ask} from '../../design/questions'
import {Sheet} from '../../design/Sheet'

/** Shows the car that is about to go; true only for who says yes. */
export async function askBeforeDeletingCar(car: ReactNode): Promise<boolean> {
  const {answered} = ask<boolean>(
    answer => (
      <Sheet onClose={answer} style={styles.sheet}>
        <DialogCloseButton />
        <DialogTitle text="¿Quieres eliminar tu auto?" />
        {car}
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
  return !!(await answered)
}

const styles = StyleSheet.create({
  sheet: {paddingHorizontal: 24, paddingVertical: 16, rowGap: 8},
  buttons: {marginTop: 16, rowGap: 8},
})
