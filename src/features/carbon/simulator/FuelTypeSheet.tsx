/*
 * Offers the fuel names as radio rows in a sheet and hands the tapped name to the caller at once,
 * with no separate confirm step.
 */
import {StyleSheet, Text} from 'react-native'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {kitCardBorder, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {Tap} from '@/design/Tap'
import {bodyTextStyle16} from '@/design/text'
import {fuelNames} from '../carbonCalculator'

/**
 * `onAnswer` also serves as the sheet's close handler, hence its optional argument. If `chosen`
 * matches no name, no row is checked. Names double as row keys, so they must be unique.
 */
export function FuelTypeSheet({chosen, onAnswer}: {chosen: string; onAnswer: (fuel?: string) => void}) {
  return (
    <Sheet onClose={onAnswer} label="Tipos de combustible" style={styles.sheet}>
      <SheetHeader title="Tipos de combustible" />
      <ChoiceGroup label="Tipos de combustible">
        {fuelNames.map(name => (
          <Tap key={name} role="radio" checked={name === chosen} onPress={() => onAnswer(name)} style={styles.row}>
            <Text style={[bodyTextStyle16(kitNavyText), styles.name]}>{name}</Text>
            <Picture name={name === chosen ? 'radio_button_on.svg' : 'radio_button_off.svg'} size={24} />
          </Tap>
        ))}
      </ChoiceGroup>
    </Sheet>
  )
}

const styles = StyleSheet.create({
  sheet: {padding: 24, rowGap: 8},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: 16,
    borderBottomWidth: 1,
    borderColor: kitCardBorder,
  },
  name: {flex: 1},
})
