/*
 * Shows the chosen gender in a field and opens a sheet of choices when it is pressed. The sheet
 * hands its answer back through a promise, and the field passes a real choice on to its owner.
 * Neither component stores the gender: the new value appears when the owner renders the field
 * again.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {ChoiceField} from '@/design/fields/ChoiceField'
import {DialogCloseButton} from '@/design/overlays/dialogParts'
import {kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {Tap} from '@/design/Tap'
import {bodyTextStyle16} from '@/design/text'
import type {Gender} from '@/values/enumerations'
import {genderLabels, genders} from './gender'

export function GenderField({gender, onChoose}: {gender: Gender; onChoose: (gender: Gender) => void}) {
  const choose = async () => {
    // Waits until the sheet calls onAnswer, either with a gender or, when it is closed, without
    // one.
    const chosen = await ask<Gender>(answer => <GenderSheet current={gender} onAnswer={answer} />, 'sheet').answered
    // Closing the sheet without a choice leaves the gender unchanged.
    if (chosen) onChoose(chosen)
  }
  return <ChoiceField label="Género" hint="Ingresa tu género" value={genderLabels[gender]} onPress={choose} />
}

/**
 * A tap on a row answers at once, without a separate confirmation. The mark therefore stays on the
 * current gender while the sheet is open. The picture shows it to the eye, and role and checked
 * tell a screen reader the same.
 */
function GenderSheet({current, onAnswer}: {current: Gender; onAnswer: (gender?: Gender) => void}) {
  return (
    <Sheet onClose={onAnswer} style={styles.sheet}>
      <View style={styles.top}>
        <Heading size={18} style={styles.title}>
          Seleccione un género
        </Heading>
        <DialogCloseButton />
      </View>
      <ChoiceGroup label="Género">
        {genders.map(gender => (
          <Tap
            key={gender}
            role="radio"
            checked={gender === current}
            onPress={() => onAnswer(gender)}
            style={styles.row}
          >
            <Picture name={gender === current ? 'radio_selected.svg' : 'radio_unselected.svg'} width={24} height={24} />
            <Text style={bodyTextStyle16(kitNavyText)}>{genderLabels[gender]}</Text>
          </Tap>
        ))}
      </ChoiceGroup>
    </Sheet>
  )
}

const styles = StyleSheet.create({
  sheet: {padding: 24},
  top: {flexDirection: 'row', alignItems: 'center', marginBottom: 8},
  title: {flex: 1},
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12, minHeight: 48},
})
