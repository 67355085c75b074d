/*
 * Supplies the section for messages shown within or over a page: toasts, chips, banners, notices,
 * retry prompts, step progress, tooltips and a countdown. Most exhibits are static samples, some
 * of them mapped from a list of types or positions. The toast buttons act only when pressed. The
 * keyboard bar is the one exhibit with state, and it also needs a ref to tie the bar to its field.
 */
import {useRef, useState} from 'react'
import {Text, View} from 'react-native'
import {CodeValidityCountdown} from '@/design/notices/CodeValidityCountdown'
import {InlineLink} from '@/design/controls/InlineLink'
import {KeyboardDoneBar} from '@/design/fields/KeyboardDoneBar'
import {Outdated} from '@/design/loading/Outdated'
import {OrvelButton} from '@/design/OrvelButton'
import {Nothing} from '@/design/notices/Nothing'
import {Notice} from '@/design/notices/Notice'
import {OrvelInfoBanner} from '@/design/notices/OrvelInfoBanner'
import {OrvelNoticeChip} from '@/design/notices/OrvelNoticeChip'
import {OrvelStepProgress} from '@/design/notices/OrvelStepProgress'
import {OrvelTooltip, type TooltipArrowPosition} from '@/design/notices/OrvelTooltip'
import {Retry} from '@/design/notices/Retry'
import {kitBannerBlue, kitBubbleBlue, kitWhite} from '@/design/palette'
import {bodyTextStyle14} from '@/design/text'
import {TextField, type TextFieldHandle} from '@/design/TextField'
import {OrvelToastController} from '@/design/toast'
import {nothing, type Exhibits} from './exhibits'

/**
 * Imitates a load that answered once and has failed since. answeredAt is set when the module
 * loads, so the answer grows older while the app stays open. load resolves to false and changes
 * nothing in this constant, so hasFailed stays true however often it is called.
 */
const old = {hasFailed: true, isLoading: false, answeredAt: new Date(), load: async () => false}

/**
 * The four sides come first, then the four corners. Each value is used as key, as arrow position
 * and as the text in the bubble, so a tooltip names the position it demonstrates.
 */
const arrows: TooltipArrowPosition[] = [
  'TOP',
  'BOTTOM',
  'LEFT',
  'RIGHT',
  'TOP_LEFT',
  'TOP_RIGHT',
  'BOTTOM_LEFT',
  'BOTTOM_RIGHT',
]

export const notices: Exhibits = {
  // as const keeps the four names as literal types. Without it, type would widen to string and no
  // longer tell the compiler which toast types are passed to show.
  OrvelToastController: () => (
    <View style={{flexDirection: 'row', flexWrap: 'wrap', gap: 8}}>
      {(['success', 'info', 'warning', 'error'] as const).map(type => (
        <OrvelButton
          key={type}
          size="small"
          label={type}
          onPressed={() => OrvelToastController.show('Guardamos tus cambios.', type, 3)}
        />
      ))}
    </View>
  ),
  OrvelNoticeChip: () => <OrvelNoticeChip message="El código no es válido" iconSize={14} onTap={nothing} />,
  // The second banner leaves out iconName and sets its own background, so the two differ in both
  // respects.
  OrvelInfoBanner: () => (
    <View style={{rowGap: 8}}>
      <OrvelInfoBanner iconName="info_circle.svg" text="Puedes pagar con tu tarjeta o con tu saldo." />
      <OrvelInfoBanner text="Sin ícono, el texto empieza en el borde." backgroundColor={kitBannerBlue} />
    </View>
  ),
  // In the warning, the space before the link survives because text and link share a line. JSX
  // trims whitespace around line breaks, so moving the link to its own line would join it to the
  // preceding word.
  Notice: () => (
    <View style={{rowGap: 8}}>
      <Notice>Tu comprobante llega a tu correo.</Notice>
      <Notice kind="warning" title="Estás lejos de la tienda">
        Revisa el catálogo o <InlineLink text="cambia de tienda" onPress={nothing} />.
      </Notice>
      <Notice kind="error">No pudimos guardar tus cambios.</Notice>
    </View>
  ),
  'Retry, Outdated, Nothing': () => (
    <View>
      <Retry onPress={nothing} />
      <Outdated of={old} />
      <Nothing picture="sin_transacciones.png" title="Sin transacciones este mes" />
    </View>
  ),
  // Covers the start, the middle and a value out of range: 9 of 4 shows what the control does when
  // current exceeds total.
  OrvelStepProgress: () => (
    <View style={{rowGap: 12}}>
      <OrvelStepProgress current={0} total={4} />
      <OrvelStepProgress current={2} total={4} />
      <OrvelStepProgress current={9} total={4} />
    </View>
  ),
  OrvelTooltip: () => (
    <View style={{flexDirection: 'row', flexWrap: 'wrap', gap: 24, padding: 8}}>
      {arrows.map(position => (
        <OrvelTooltip
          key={position}
          arrowPosition={position}
          color={kitBubbleBlue}
          radius={10}
          width={120}
          arrowSize={16}
          content={<Text style={bodyTextStyle14(kitWhite)}>{position}</Text>}
        />
      ))}
    </View>
  ),
  KeyboardDoneBar: function DoneBar() {
    // The same ref is given to the field and, as focusNode, to the bar, which is how the bar
    // reaches the field. It is null until the field has mounted, so its current value should be
    // read at the time of use and not during the first render.
    const field = useRef<TextFieldHandle>(null)
    const [amount, setAmount] = useState('')
    return (
      <View>
        <TextField ref={field} label="Monto" prefix="$ " keyboard="numeric" value={amount} onChange={setAmount} />
        <KeyboardDoneBar focusNode={field} />
      </View>
    )
  },
  CodeValidityCountdown: () => <CodeValidityCountdown active horizontalInset={48} seconds={15} />,
}
