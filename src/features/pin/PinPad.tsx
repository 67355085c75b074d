import {useEffect, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {kitBlue, kitDisabledText, kitErrorRed, kitGreyText} from '@/design/palette'
import {OrvelLoader} from '@/design/OrvelLoader'
import {Picture} from '@/design/Picture'
import {LiveRegion} from '@/design/notices/LiveRegion'
import {PinIconKey, PinKey, PinKeyGap, PinMark} from '@/design/controls/PinKey'
import {Screen} from '@/design/Screen'
import {useScreenSize} from '@/design/screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, mediumTextStyle, scaledDimension} from '@/design/text'
import {tapFeedback} from '@/platform/phone/haptics'
import {attemptsLeft} from '@/values/words'
import {typedKeys} from './typedKeys'

type PinPadProps = PinDotsProps & {
  icon: string
  title: string
  subtitle?: string
  /** Called with "0" to "9", and with "<" to delete. */
  onKey: (key: string) => void
  /** The key left of the zero. */
  leftKey?: ReactNode
  onCancel: () => void
  /** `undefined` hides "Olvidé mi PIN", `null` disables it. */
  onForgotten?: (() => unknown) | null
  /** The PIN is being checked: only "Cancelar" works. */
  isChecking?: boolean
}

/** A page that takes a PIN. */
export function PinPad({icon, title, subtitle, onKey, leftKey, onCancel, onForgotten, ...rest}: PinPadProps) {
  const {isChecking = false, ...dots} = rest
  const {height} = useScreenSize()
  // A phone's browser in landscape only has room for the title and the dots.
  const isLow = height < 500
  const faint = isChecking && styles.faint
  const keys = (
    <View>
      <View aria-hidden={isChecking} style={faint}>
        {['123', '456', '789'].map(row => (
          <View key={row} style={styles.row}>
            {Array.from(row, digit => (
              <PinKey key={digit} digit={digit} onPress={onKey} />
            ))}
          </View>
        ))}
        <View style={styles.row}>
          {leftKey || <PinKeyGap />}
          <PinKey digit="0" onPress={onKey} />
          <PinIconKey label="Borrar" asset="lib/assets/svg/return_icon.svg" onPress={() => onKey('<')} />
        </View>
      </View>
      <View style={styles.actions}>
        {onForgotten !== undefined && <Action text="Olvidé mi PIN" onPress={isChecking ? null : onForgotten} />}
        <View style={styles.space} />
        <Action text="Cancelar" onPress={onCancel} />
      </View>
    </View>
  )
  return (
    <View {...typedKeys(onKey)} style={styles.pad}>
      <Screen
        hasBack={false}
        bottom={keys}
        contentStyle={[styles.content, {paddingTop: isLow ? 8 : height * 0.07}, faint]}
      >
        {!isLow && (
          <>
            <Picture name={icon} width={64} height={64} />
            {scaledDimension(0.5)}
          </>
        )}
        <Heading size={isLow ? 16 : 24} style={styles.text}>
          {title}
        </Heading>
        {!!subtitle && <Text style={[bodyTextStyle14(kitGreyText), styles.subtitle]}>{subtitle}</Text>}
        {scaledDimension(1)}
        <PinDots {...dots} />
      </Screen>
      {isChecking && (
        <View aria-busy style={styles.loader}>
          <OrvelLoader size={64} />
        </View>
      )}
    </View>
  )
}

type PinDotsProps = {
  entered: string
  pinLength: number
  /** Advice, up to two lines. */
  hints?: string[]
  errorText?: string
  /** Shown after a wrong PIN, until the next key. */
  attemptsLeft?: number
}

function PinDots({entered, pinLength, hints = [], errorText = '', attemptsLeft}: PinDotsProps) {
  const error = entered ? '' : errorText || attemptsText(attemptsLeft)
  useEffect(() => {
    if (error) tapFeedback('medium')
  }, [error])
  return (
    <>
      <View aria-hidden style={styles.dots}>
        {Array.from({length: pinLength}, (_, index) => (
          <PinMark key={index} state={index < entered.length ? 'filled' : error && errorText ? 'error' : 'empty'} />
        ))}
      </View>
      <LiveRegion text={`${entered.length} de ${pinLength} dígitos`} />
      <View aria-live="polite" style={styles.lines}>
        {error ? (
          <Text style={[bodyTextStyle14(kitErrorRed), styles.text]}>{error}</Text>
        ) : (
          hints.slice(0, 2).map(hint => (
            <Text key={hint} style={[bodyTextStyle14(kitGreyText), styles.text]}>
              {hint}
            </Text>
          ))
        )}
      </View>
    </>
  )
}

const attemptsText = (left: number | undefined) =>
  left === undefined ? '' : `El pin ingresado no coincide. ${attemptsLeft(Math.max(left, 0))}`

function Action({text, onPress}: {text: string; onPress: (() => unknown) | null}) {
  return (
    <Tap onPress={onPress} style={styles.action}>
      <Text style={mediumTextStyle(onPress ? kitBlue : kitDisabledText)}>{text}</Text>
    </Tap>
  )
}

const styles = StyleSheet.create({
  pad: {flex: 1},
  content: {alignItems: 'center'},
  text: {textAlign: 'center'},
  subtitle: {textAlign: 'center', marginTop: 8},
  dots: {flexDirection: 'row', columnGap: 16},
  lines: {minHeight: 40, marginTop: 12, justifyContent: 'flex-start'},
  row: {flexDirection: 'row', justifyContent: 'space-evenly'},
  faint: {opacity: 0.1, pointerEvents: 'none'},
  loader: {...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none'},
  actions: {flexDirection: 'row', marginTop: 4},
  space: {flex: 1},
  action: {minHeight: 44, justifyContent: 'center'},
})
