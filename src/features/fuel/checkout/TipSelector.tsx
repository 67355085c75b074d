/*
 * Offers tips as chips and reports the chosen one through onTip. The parent owns the selected tip;
 * only an amount outside the presets is kept here, so that it has a chip of its own.
 */
import {useState} from 'react'
import {StyleSheet} from 'react-native'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {ChoiceChip} from '@/design/controls/ChoiceChip'
import {askAmount} from '@/design/fields/AmountEntrySheet'
import {CardRow} from '@/design/lists/CardRow'
import {appRemoteSettings} from '@/session/remoteSettings'
import {pesos} from '@/values/thousands'
import {Section} from './Section'

type TipSelectorProps = {tip: number; onTip: (tip: number) => unknown; onTypedTip?: (tip: number) => unknown}

/** Choice of a tip for the attendant. */
export function TipSelector({tip, onTip, onTypedTip}: TipSelectorProps) {
  const {tipAmounts, tipLimit} = appRemoteSettings
  // An empty remote list falls back to these three amounts.
  const presets = tipAmounts.length ? tipAmounts : [0, 500, 1000]
  // The initial value counts only at the first render, so a different tip passed later adds no
  // chip.
  const [typed, setTyped] = useState(presets.includes(tip) ? undefined : tip)
  // With presets 0, 500 and 1000, a typed 750 gives four chips. The typed amount is never one of
  // the current presets when it is stored, which keeps the chip keys unique.
  const options = typed === undefined ? presets : [...presets, typed]

  const type = async () => {
    const amount = await askAmount({title: 'Ingresa un monto', max: tipLimit})
    // Both a missing amount and 0 leave the tip unchanged. Zero is chosen with its preset or by
    // pressing the selected chip again.
    if (!amount) return
    setTyped(presets.includes(amount) ? undefined : amount)
    // Called only for amounts from the sheet, and before onTip, even if the amount equals a
    // preset.
    onTypedTip?.(amount)
    onTip(amount)
  }
  return (
    <Section title="Agrega una propina" text="Este monto es para el atendedor">
      <ChoiceGroup label="Propina" style={styles.bleed}>
        <CardRow contentContainerStyle={styles.row}>
          {options.map(amount => (
            <ChoiceChip
              key={amount}
              label={pesos(amount)}
              isOn={amount === tip}
              onPress={() => onTip(amount === tip ? 0 : amount)}
            />
          ))}
          <ChoiceChip label="Otro monto" icon="edit.svg" onPress={type} />
        </CardRow>
      </ChoiceGroup>
    </Section>
  )
}

const styles = StyleSheet.create({
  bleed: {marginHorizontal: -24},
  row: {paddingHorizontal: 24, paddingVertical: 2, columnGap: 8},
})
