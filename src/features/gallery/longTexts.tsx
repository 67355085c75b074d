/*
 * Feeds deliberately long Spanish texts to buttons, fields, chips, expandable sections, pages,
 * dialogs and toasts. Two constants, a long action and a long institution name, are reused and
 * joined with themselves to reach greater lengths. Buttons, fields and the chip show the result in
 * place, while the last exhibit has three small buttons that open a page, a confirmation and a
 * toast on demand. Nothing here keeps state.
 */
import {Text, View} from 'react-native'
import {ChoiceField} from '@/design/fields/ChoiceField'
import {showConfirm} from '@/design/dialogs'
import {ExpandableSection} from '@/design/lists/ExpandableSection'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {OrvelGradientButton} from '@/design/controls/OrvelGradientButton'
import {OrvelNoticeChip} from '@/design/notices/OrvelNoticeChip'
import {PickerFieldRow} from '@/design/fields/PickerFieldRow'
import {Screen} from '@/design/Screen'
import {kitBannerBlue, kitOptionBorder} from '@/design/palette'
import {ask} from '@/design/questions'
import {buildTextStyle} from '@/design/text'
import {TextField} from '@/design/TextField'
import {OrvelToastController} from '@/design/toast'
import {nothing, type Exhibits} from './exhibits'

/**
 * Has 57 characters. Joined with itself as two sentences it gives 117, and the confirmation
 * repeats it with a full stop and a space, 59 characters, 20 times for a message of 1180.
 * Shortening this text weakens all of those samples at once.
 */
const label = 'Transferir el dinero a la otra cuenta y avisar por correo'
const name = 'Corporación de Ahorro y Crédito de los Trabajadores del Sur'

/** Controls with longer texts than they were designed for, all of which must be readable. */
export const longTexts: Exhibits = {
  // Covers a long label at full width, at its natural width and on a gradient. The inner row sets
  // a long label beside a single word, both wide, so a change in how two wide buttons share a row
  // shows up here.
  OrvelButton: () => (
    <View style={{rowGap: 8}}>
      <OrvelButton label={label} wide onPressed={nothing} />
      <View style={{flexDirection: 'row', columnGap: 8}}>
        <OrvelButton
          label="Más tarde, cuando tenga tiempo"
          wide
          style={OrvelButtonStyle.outlined}
          onPressed={nothing}
        />
        <OrvelButton label="Continuar" wide onPressed={nothing} />
      </View>
      <OrvelButton size="normal" label={label} onPressed={nothing} />
      <OrvelGradientButton
        label={label}
        height={48}
        radius={16}
        gradientColors={[kitBannerBlue, kitOptionBorder]}
        onPressed={nothing}
      />
    </View>
  ),
  // The text field uses the long name as label and as value and adds a long error, so all three
  // compete for room in one control. Its value is constant and its handler does nothing, so typed
  // text is not kept.
  Campos: () => (
    <View style={{rowGap: 8}}>
      <ChoiceField label="Banco" value={name} onPress={nothing} />
      <PickerFieldRow title="Institución financiera de destino" value={name} onTap={nothing} />
      <TextField label={name} value={name} onChange={nothing} error={`${label}. ${label}.`} />
    </View>
  ),
  OrvelNoticeChip: () => <OrvelNoticeChip message={`${label}. ${label}.`} iconSize={14} onTap={nothing} />,
  // The title is the doubled text and the body the single one, so the header stays the longer part
  // even when the section is open.
  ExpandableSection: () => (
    <ExpandableSection title={<Text style={buildTextStyle()}>{`${label}. ${label}.`}</Text>}>
      <Text style={buildTextStyle()}>{label}</Text>
    </ExpandableSection>
  ),
  'Página, diálogo, aviso': () => (
    <View style={{flexDirection: 'row', columnGap: 8}}>
      <OrvelButton
        size="small"
        label="Página"
        onPressed={() => ask(() => <Screen title={`${label}, y después volver al comienzo`} />, 'page')}
      />
      <OrvelButton
        size="small"
        label="Diálogo"
        onPressed={() =>
          showConfirm({
            title: label,
            message: `${label}. `.repeat(20),
            primaryLabel: label,
            secondaryLabel: label,
            showCloseButton: true,
          })
        }
      />
      <OrvelButton
        size="small"
        label="Aviso"
        onPressed={() => OrvelToastController.show(`${label}. ${label}.`, 'info')}
      />
    </View>
  ),
}
