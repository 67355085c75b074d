/*
 * Supplies the section for buttons, links, PIN keys and text fields, in the variations their props
 * allow. Tables of styles and sizes are mapped to rows, so one entry yields a full row of buttons.
 * Row and the layout styles give the exhibits a common wrapping line. Most presses go to a handler
 * that does nothing; the text fields are the exception and keep what is typed in state.
 */
import {useState, type ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {InlineLink} from '@/design/controls/InlineLink'
import {FieldClearButton} from '@/design/fields/FieldClearButton'
import {PhoneField} from '@/design/fields/PhoneField'
import {BackControl} from '@/design/controls/BackControl'
import {CloseControl} from '@/design/controls/CloseControl'
import {ForgotPasswordLink} from '@/design/controls/ForgotPasswordLink'
import {OrvelButton, type ButtonForeground} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {OrvelGradientButton} from '@/design/controls/OrvelGradientButton'
import {OrvelIconButton} from '@/design/controls/OrvelIconButton'
import {OrvelImageButton} from '@/design/controls/OrvelImageButton'
import {kitBannerBlue, kitBlue, kitOptionBorder, withOpacity} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {PinKey, PinMark} from '@/design/controls/PinKey'
import {TextField} from '@/design/TextField'
import {nothing, type Exhibits} from './exhibits'

/**
 * Takes colour and size from its argument and fixes neither, so the same function serves as
 * leading and trailing icon in every size and style shown.
 */
const icon = ({color, size}: ButtonForeground) => (
  <Picture name="lib/assets/svg/search.svg" width={size} height={size} color={color} />
)

/**
 * The styles are read when the exhibit renders, as this is a function and not a constant. Each key
 * is used as row key and as button label, so it has to be unique. The tinted entry is the text
 * style with only its enabled fill replaced, by kitBlue at an opacity of 0.05.
 */
const styles = () => ({
  primary: OrvelButtonStyle.primary,
  outlined: OrvelButtonStyle.outlined,
  text: OrvelButtonStyle.text,
  tinted: OrvelButtonStyle.text.copyWith({enabledFillColor: withOpacity(kitBlue, 0.05)}),
})

const Row = ({children}: {children: ReactNode}) => <View style={layout.row}>{children}</View>

/**
 * Leaving out onPressed is how these exhibits show a button switched off: the middle one in each
 * style row and the last one in each size row. Buttons with an icon and an empty label carry an
 * accessibilityLabel, since they have no visible text to be announced by.
 */
export const buttons: Exhibits = {
  'OrvelButton: estilos, encendido y apagado': () =>
    Object.entries(styles()).map(([name, style]) => (
      <Row key={name}>
        <OrvelButton size="normal" label={name} style={style} onPressed={nothing} />
        <OrvelButton size="normal" label={name} style={style} />
        <OrvelButton size="normal" label={name} style={style} trailingIcon={icon} onPressed={nothing} />
      </Row>
    )),
  'OrvelButton: tamaños': () =>
    (['small', 'normal', 'large'] as const).map(size => (
      <Row key={size}>
        <OrvelButton size={size} label={size} leadingIcon={icon} onPressed={nothing} />
        <OrvelButton size={size} label="" accessibilityLabel="Buscar" leadingIcon={icon} onPressed={nothing} />
        <OrvelButton size={size} label="" accessibilityLabel="Buscar" leadingIcon={icon} />
      </Row>
    )),
  'OrvelButton: todo el ancho': () => <OrvelButton wide label="Continuar" onPressed={nothing} />,
  // Both buttons spread the same gradient object, so height, radius and colours stay equal unless
  // a prop written after the spread overrides one.
  OrvelGradientButton: () => (
    <Row>
      <OrvelGradientButton {...gradient} label="Ver más" onPressed={nothing} />
      <OrvelGradientButton {...gradient} label="Apagado" />
    </Row>
  ),
  'OrvelIconButton, OrvelImageButton': () => (
    <Row>
      <OrvelIconButton
        label="Volver"
        asset="lib/assets/svg/back_arrow.svg"
        size={24}
        color={kitBlue}
        onPressed={nothing}
      />
      <OrvelImageButton label="Cerrar" asset="lib/assets/close_icon.png" onPressed={nothing} />
    </Row>
  ),
  'BackControl, CloseControl': () => (
    <Row>
      <BackControl onPress={nothing} />
      <BackControl on="picture" onPress={nothing} />
      <CloseControl onPress={nothing} />
      <CloseControl on="sheet" onPress={nothing} />
      <CloseControl on="picture" onPress={nothing} />
    </Row>
  ),
  'ForgotPasswordLink, InlineLink': () => (
    <Row>
      <ForgotPasswordLink onTap={nothing} />
      <InlineLink text="Políticas de privacidad" link="/gallery" />
    </Row>
  ),
  'PinKey, PinMark': () => (
    <Row>
      {['1', '2', '3'].map(digit => (
        <PinKey key={digit} digit={digit} onPress={nothing} />
      ))}
      <PinMark state="empty" />
      <PinMark state="filled" />
      <PinMark state="error" />
    </Row>
  ),
  // The phone, password, code and comment fields each have their own state. The RUT field is
  // disabled and gets a constant value with a handler that does nothing, so its text stays the
  // same.
  TextField: function Fields() {
    const [phone, setPhone] = useState('')
    // Starts with text so that the secure field has something to mask. The error beside it is a
    // constant, so it stays whatever is typed.
    const [password, setPassword] = useState('secreto')
    // Starts filled so that the clear button is there from the outset. Clearing stores an empty
    // string, which is falsy, so trailing becomes undefined and the button goes away until a
    // character is typed.
    const [code, setCode] = useState('1234')
    const [message, setMessage] = useState('')
    return (
      <View style={layout.column}>
        <PhoneField label="Número de teléfono" value={phone} onChange={setPhone} />
        <TextField
          label="Contraseña"
          secure
          value={password}
          onChange={setPassword}
          error="La contraseña no coincide"
        />
        <TextField
          label="Código"
          value={code}
          onChange={setCode}
          trailing={code ? <FieldClearButton onTap={() => setCode('')} colour="#CCCCCC" /> : undefined}
        />
        <TextField label="Comentario" hint="Cuéntanos más" lines={3} value={message} onChange={setMessage} />
        <TextField label="RUT" value="12.345.678-5" onChange={nothing} disabled />
      </View>
    )
  },
}

/**
 * This constant and layout are declared after the code that names them. That works because they
 * are read only inside components, which render once the module has finished loading; reading
 * either at the top level above this point would throw a ReferenceError.
 */
const gradient = {height: 50, radius: 15, gradientColors: [kitBannerBlue, kitOptionBorder]}

const layout = StyleSheet.create({
  row: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8, marginBottom: 8},
  column: {rowGap: 12},
})
