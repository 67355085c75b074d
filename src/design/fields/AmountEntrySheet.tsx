import {useState} from 'react'
import {StyleSheet, Text} from 'react-native'
import {AmountField} from './AmountField'
import {OrvelButton} from '../OrvelButton'
import {kitErrorRed, kitGreyText} from '../palette'
import {ask} from '../questions'
import {Sheet} from '../Sheet'
import {SheetHeader} from '../SheetHeader'
import {bodyTextStyle14} from '../text'
import type {AnyText} from '@/values/records'

type AmountEntry = {
  title: AnyText
  /** Explains which amounts are accepted. */
  description?: AnyText
  min?: number
  max?: number
  /** Returns the error message for an amount, or `''` if it is accepted. Replaces the check of `min` and `max`. */
  complaintAbout?: (pesos: number) => string
  /** Maximum number of digits. */
  digits?: number
}

/**
 * Lets the user type an amount in pesos that no button offers. Returns 0 for an amount that is not accepted, and
 * `undefined` when the user closes the sheet.
 */
export const askAmount = (entry: AmountEntry): Promise<number | undefined> =>
  ask<number>(answer => <AmountEntrySheet {...entry} onAnswer={answer} />, 'sheet').answered

function AmountEntrySheet({
  title,
  description,
  min = 0,
  max = 149_000,
  complaintAbout = pesos => complaintOf(pesos, min, max),
  digits = 6,
  onAnswer,
}: AmountEntry & {onAnswer: (pesos?: number) => void}) {
  const [pesos, setPesos] = useState(0)
  const complaint = pesos ? complaintAbout(pesos) : ''
  const isAccepted = !!pesos && !complaint
  const submit = () => onAnswer(isAccepted ? pesos : 0)
  return (
    <Sheet onClose={onAnswer} style={styles.sheet}>
      <SheetHeader title={title} />
      <AmountField
        pesos={pesos}
        onChange={setPesos}
        digits={digits}
        isWrong={!!complaint}
        autoFocus
        onSubmit={submit}
      />
      <Text
        role={complaint ? 'alert' : undefined}
        style={[bodyTextStyle14(complaint ? kitErrorRed : kitGreyText), styles.help]}
      >
        {complaint || description}
      </Text>
      {/* Numeric keyboards of many phones have no submit key. */}
      <OrvelButton label="Continuar" wide onPressed={isAccepted ? submit : undefined} />
    </Sheet>
  )
}

function complaintOf(pesos: number, min: number, max: number): string {
  if (pesos > max) return 'El monto que ingresaste supera el límite permitido'
  return pesos < min ? `El monto mínimo es $${min}` : ''
}

const styles = StyleSheet.create({
  sheet: {padding: 24, rowGap: 16},
  help: {textAlign: 'center', minHeight: 20},
})
