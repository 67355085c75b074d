/*
 * Supplies the section for controls that pick something: wheel pickers, a check box, stars, chips
 * and an expandable section. The picker exhibits hold indices, pass them to showWheelPicker as the
 * starting selection, await the answer and store it, which updates the row that opened the picker.
 * The remaining controls report a change directly to their state. Both chip exhibits go through
 * Chips, but each mounts its own copy and so has its own choice.
 */
import {useState} from 'react'
import {Text} from 'react-native'
import {CheckBox} from '@/design/controls/CheckBox'
import {ExpandableSection} from '@/design/lists/ExpandableSection'
import {IconChipSelector} from '@/design/controls/IconChipSelector'
import {PickerFieldRow} from '@/design/fields/PickerFieldRow'
import {Picture} from '@/design/Picture'
import {StarRatingRow} from '@/design/controls/StarRatingRow'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'
import {showWheelPicker} from '@/design/fields/WheelPicker'
import {pickerTree} from '@/design/fields/wheelTree'
import type {Exhibits} from './exhibits'

const states = ['Vigente', 'Usado', 'Vencido']
/**
 * Each object maps an entry of the first column to the entries of the second. A selection is one
 * index for each column, so [0, 2] is 2025 with Diciembre and [1, 0] is 2026 with Enero.
 */
const months = pickerTree([{2025: ['Octubre', 'Noviembre', 'Diciembre']}, {2026: ['Enero']}])

const star = (state: 'on' | 'off') => <Picture name={`lib/assets/svg/evaluation_star_${state}.svg`} width={32} />

function Chips({labels}: {labels: string[]}) {
  // The first label is taken at mount only; passing other labels later would not reset the choice.
  // Chips are compared by label, so two equal labels would both appear selected.
  const [chosen, setChosen] = useState(labels[0])
  const items = labels.map(label => ({
    label,
    selected: label === chosen,
    selectedIcon: 'check_circle.svg',
    unselectedIcon: 'info_circle.svg',
  }))
  return <IconChipSelector items={items} onTap={item => setChosen(item.label)} />
}

export const choices: Exhibits = {
  'PickerFieldRow, showWheelPicker': function State() {
    // An index into states, so the row looks the text up: 0 shows Vigente and 2 shows Vencido.
    const [state, setState] = useState(0)
    const choose = async () => {
      const chosen = await showWheelPicker({
        label: 'Estado',
        data: pickerTree(states),
        selecteds: [state],
        itemExtent: 50,
      })
      // With a single column only the first index counts. No answer leaves the state untouched,
      // while an empty array is truthy and falls back to index 0.
      if (chosen) setState(chosen[0] ?? 0)
    }
    return <PickerFieldRow title="Estado" value={states[state] ?? ''} onTap={choose} />
  },
  'showWheelPicker: dos columnas': function Month() {
    // The row shows the raw indices and not the month names, so it first reads 0 · 2.
    const [month, setMonth] = useState([0, 2])
    const choose = async () =>
      setMonth((await showWheelPicker({label: 'Mes', data: months, selecteds: month})) ?? month)
    return <PickerFieldRow title="Mes" value={month.join(' · ')} onTap={choose} />
  },
  CheckBox: function Box() {
    const [isChecked, setIsChecked] = useState(false)
    return <CheckBox label="Acepto" checked={isChecked} onToggle={() => setIsChecked(!isChecked)} />
  },
  StarRatingRow: function Stars() {
    // Counts stars from 1, while onSelect reports an index from 0: the fifth star arrives as 4 and
    // is stored as 5. The captions array has seven entries to go with a count of 7, with text at
    // the two ends only.
    const [rating, setRating] = useState(3)
    return (
      <StarRatingRow
        label="Evaluación"
        captions={['Mala', '', '', '', '', '', 'Excelente']}
        rating={rating}
        count={7}
        filledCellView={star('on')}
        emptyCellView={star('off')}
        onSelect={index => setRating(index + 1)}
      />
    )
  },
  'IconChipSelector: dos': () => <Chips labels={['Planes', 'Cargas']} />,
  'IconChipSelector: más': () => <Chips labels={['Combustible', 'Tienda', 'Electromovilidad', 'Lavado']} />,
  ExpandableSection: () => (
    <ExpandableSection
      title={<Text style={mediumTextStyle(kitNavyText)}>¿Qué puedo pagar con mi saldo?</Text>}
      childrenPadding={{paddingRight: 20, paddingBottom: 15}}
    >
      <Text style={bodyTextStyle14(kitGreyText)}>Combustible, productos de la tienda y las cuentas de tu hogar.</Text>
    </ExpandableSection>
  ),
}
