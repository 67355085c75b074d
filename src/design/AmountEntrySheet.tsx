/*
 * Asks for a whole amount of pesos in a sheet and hands the answer back through a promise. Each
 * change of the field is reduced to digits and checked at once, so the colours, the help text and
 * the button follow from the typed digits and the complaint about them. Submitting from the
 * keyboard without an accepted amount answers with undefined.
 */
import {useState} from 'react'
import {StyleSheet, Text, TextInput, View} from 'react-native'
import {OrvelButton} from './OrvelButton'
import {kitBlue, kitErrorRed, kitGreyText, kitNavyText} from './palette'
import {ask} from './questions'
import {scaledText} from './screen'
import {Sheet} from './Sheet'
import {SheetHeader} from './SheetHeader'
import {buildTextStyle} from './text'

type AmountEntry = {
  title: string
  /** Which amounts are taken, in words. */
  description?: string
  min?: number
  max?: number
  /** What is said of any other amount, in the words of the caller. */
  complaintAbout?: (pesos: number) => string
  /** No more than this many can be typed. */
  digits?: number
}

/** Lets the person type an amount of pesos that no button offers; nothing when they have given none. */
export const askAmount = (entry: AmountEntry): Promise<number | undefined> =>
  ask<number>(answer => <AmountEntrySheet {...entry} onAnswer={answer} />, 'sheet').answered

/**
 * The default complaint reads `min` and `max`, which works because they stand before it in the
 * list. A caller's own `complaintAbout` replaces the check of both limits.
 */
function AmountEntrySheet({
  title,
  description,
  min = 0,
  max = 149_000,
  complaintAbout = pesos => complaintOf(pesos, min, max),
  digits = 6,
  onAnswer,
}: AmountEntry & {onAnswer: (pesos?: number) => void}) {
  const [typed, setTyped] = useState('')
  const [complaint, setComplaint] = useState('')
  const type = (text: string) => {
    // Other characters go before the text is cut to length, so a pasted "$12.500" becomes "12500"
    // and its signs use up none of the allowed digits.
    const kept = text.replace(/\D/g, '').slice(0, digits)
    setTyped(kept)
    if (kept) setComplaint(complaintAbout(Number(kept)))
  }
  // An untouched field has no complaint either, so the text itself is checked too; otherwise the
  // empty string would be submitted as 0.
  const isAccepted = !!typed && !complaint
  // The keyboard's submit key gets here even while the button is disabled, so acceptance is
  // checked again.
  const submit = () => onAnswer(isAccepted ? Number(typed) : undefined)
  const color = complaint ? kitErrorRed : kitNavyText
  return (
    <Sheet onClose={onAnswer} style={styles.sheet}>
      <SheetHeader title={title} />
      <View style={styles.amount}>
        <Text style={buildTextStyle({color, size: 24, weight: 700})}>{'$  '}</Text>
        <TextInput
          autoFocus
          aria-label="Monto"
          value={typed}
          onChangeText={type}
          inputMode="numeric"
          enterKeyHint="done"
          onSubmitEditing={submit}
          placeholder="0"
          placeholderTextColor={kitGreyText}
          selectionColor={kitBlue}
          style={[
            buildTextStyle({color, size: 48, weight: 700}),
            styles.digits,
            {width: scaledText(32) * Math.max(1, typed.length) + 8},
          ]}
        />
      </View>
      <Text
        role={complaint ? 'alert' : undefined}
        style={[buildTextStyle({color: complaint ? kitErrorRed : kitGreyText, size: 14}), styles.help]}
      >
        {complaint || description}
      </Text>
      {/* The number keys of many phones cannot submit. */}
      <OrvelButton label="Continuar" wide onPressed={isAccepted ? submit : undefined} />
    </Sheet>
  )
}

/**
 * An empty string means that the amount is accepted. Both limits are themselves allowed: with 1000
 * and 149000, those two pass, while 999 and 149001 do not.
 */
function complaintOf(pesos: number, min: number, max: number): string {
  if (pesos > max) return 'El monto que ingresaste supera el límite permitido'
  return pesos < min ? `El monto mínimo es $${min}` : ''
}

const styles = StyleSheet.create({
  sheet: {padding: 24, rowGap: 16},
  amount: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center'},
  digits: {padding: 0, outlineWidth: 0},
  help: {textAlign: 'center', minHeight: 20},
})
