/*
 * Shows the form for a referral or campaign code and moves on to the success page once the code is
 * accepted. The text, the refusal and the completeness check live in a `CodeEntry`, which the
 * screen and its field observe. Typed codes are sent by the button or the keyboard, while a code
 * from a link is put into the entry and sent by an effect. A failed attempt leaves the user on the
 * form with the code still there to correct.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useRef, useState} from 'react'
import {StyleSheet, Text, View, type TextInput} from 'react-native'
import {FieldClearButton} from '@/design/fields/FieldClearButton'
import {Input} from '@/design/fields/Input'
import {OrvelButton} from '@/design/OrvelButton'
import {
  kitBannerBlue,
  kitBlue,
  kitDisabledText,
  kitFieldBorder,
  kitGreyText,
  kitNavy,
  kitNavyText,
  kitRed,
  withOpacity,
} from '@/design/palette'
import {pageInFront} from '@/design/pageHandle'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, boldTextStyle, buildTextStyle, titleTextStyle, titleTextStyle16} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'
import {FirebaseTagEvents} from '@/platform/analytics'
import {useEffectEvent} from '@/platform/useEffectEvent'
import {userDataState} from '@/session/appState'
import {greeting} from '@/values/words'
import {tagBoth} from '../brioEvents'
import {CodeEntry, keptCode} from './CodeEntry'

export type CodeEntryParameters = {
  /** A code from a link, which is redeemed at once. */
  codigo?: string
  /** Keeps the typed code when the user leaves: for the invitations and checkouts. */
  keepsCode?: boolean
}

/**
 * The wording follows `keepsCode`, not whether the code came from a link.
 */
const variants = {
  kept: {
    note: 'Después de ingresar el código, tu cupón \nserá asignado de forma automática.',
    prompt: 'Ingresa el código',
  },
  fresh: {
    note: 'Después de ingresar tu código, el cupón \nserá asignado de forma automática.',
    prompt: 'Ingresa tu código',
  },
}

/** Redeems a friend's code, or one of a campaign, for a coupon. */
export const CodeEntryScreen = observer(function CodeEntryScreen({route}: {route: {params?: CodeEntryParameters}}) {
  const {codigo, keepsCode = false} = route.params ?? {}
  // `keptCode()` gives the entry shared by all openings for this user, so a half-typed code is
  // there again next time. A new `CodeEntry` lives only as long as this screen. The choice is made
  // on the first render and does not follow later parameters.
  const [entry] = useState(() => (keepsCode ? keptCode() : new CodeEntry()))
  const {isComplete, refusal} = entry
  const {note, prompt} = keepsCode ? variants.kept : variants.fresh

  // The page is taken before the request, because another one may be in front when the answer
  // arrives.
  const redeem = useBusyGuard(async (isFromLink: boolean) => {
    const page = pageInFront()
    // Completeness is checked here as well, since the keyboard's submit key calls this even while
    // the button is disabled. `redeem` has already told the user about a failure when it returns
    // `false`, so nothing more is shown.
    if (entry.isComplete && (await entry.redeem())) page.replace('/redeem_manual/listo', {isFromLink})
  })
  // The code must be put into the entry first: that marks it as linked and lets it pass the
  // completeness check whatever its length. A linked 'abc12' becomes 'ABC12' and is sent, though
  // typed codes need 8 characters.
  const redeemFromLink = useEffectEvent((code: string) => {
    entry.takeFromLink(code)
    void redeem(true)
  })
  // Depends on `codigo` alone, so typing does not log the view again or resend the code. A new
  // code from a link does both.
  useEffect(() => {
    FirebaseTagEvents.logScreenView(193, '/ref_codigo', 'Referidos  - Tienes un codigo', 'ref')
    tagBoth('referidos_agregar_codigo')
    tagBoth('referidos_pantalla_codigo_ref')
    if (codigo) redeemFromLink(codigo)
  }, [codigo])

  // The line below the field shows the prompt until a code is refused, then the reason in red with
  // the role of an alert. The next edit clears the reason and brings the prompt back.
  return (
    <Screen
      title="¿Tienes un código?"
      bottom={<OrvelButton label="Confirmar" wide onPressed={isComplete ? () => redeem(false) : null} />}
      contentStyle={styles.content}
    >
      <Greeting isSpoken={!keepsCode} />
      <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>{note}</Text>
      <CodeField entry={entry} label={prompt} onSubmit={() => redeem(false)} />
      <Text
        role={refusal ? 'alert' : undefined}
        style={[buildTextStyle({size: 12, ...(refusal && {color: kitRed})}), styles.centred]}
      >
        {refusal || prompt}
      </Text>
    </Screen>
  )
})

/**
 * The speech bubble appears only in the form that does not keep its code; the other shows the same
 * greeting as plain text.
 */
const Greeting = observer(function Greeting({isSpoken}: {isSpoken: boolean}) {
  const text = `${greeting(userDataState.current.usuario.nombre)} 👋`
  if (!isSpoken) return <Text style={[titleTextStyle16(kitNavyText), styles.centred]}>{text}</Text>
  return (
    <View style={styles.speech}>
      <Picture name="lib/assets/left_bubble.png" width={48} height={48} />
      <View style={styles.bubble}>
        <Text style={boldTextStyle(kitNavy)}>{text}</Text>
      </View>
    </View>
  )
})

type CodeFieldProps = {entry: CodeEntry; label: string; onSubmit: () => unknown}

const CodeField = observer(function CodeField({entry, label, onSubmit}: CodeFieldProps) {
  // The methods can be taken out of the entry because its constructor binds them. Reading the
  // values here, inside the observer, is what makes the field render again on each edit.
  const {typedCode, isComplete, type, clearCode} = entry
  const input = useRef<TextInput>(null)
  const [isFocused, setIsFocused] = useState(false)
  return (
    <View style={[styles.field, isFocused && styles.focused, isComplete && styles.complete]}>
      <Input
        ref={input}
        value={typedCode}
        onChange={type}
        // Some keyboards write a space after each word.
        allowed={/\S/}
        aria-label={label}
        placeholder="Código"
        placeholderTextColor={kitDisabledText}
        autoCapitalize="characters"
        autoCorrect={false}
        enterKeyHint="next"
        onSubmitEditing={onSubmit}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        selectionColor={kitBlue}
        style={[titleTextStyle(), styles.input]}
      />
      {!!typedCode && (
        <View style={styles.clear}>
          <FieldClearButton
            colour={kitDisabledText}
            onTap={() => {
              // Clearing also removes an earlier refusal. The focus then returns to the input so
              // that the user can go on typing.
              clearCode()
              input.current?.focus()
            }}
          />
        </View>
      )}
    </View>
  )
})

/**
 * The clear button is positioned absolutely and takes no room in the row. The input's side padding
 * of 44 keeps the text out from under it, and being equal on both sides it keeps the code centred
 * whether or not the button is shown.
 */
const styles = StyleSheet.create({
  content: {alignItems: 'center', rowGap: 16, paddingTop: 24},
  speech: {maxWidth: '100%', flexDirection: 'row', alignItems: 'center', columnGap: 8},
  bubble: {
    flexShrink: 1,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderTopRightRadius: 20,
    borderBottomRightRadius: 20,
    borderTopLeftRadius: 20,
    backgroundColor: withOpacity(kitBlue, 0.05),
  },
  centred: {textAlign: 'center'},
  field: {
    alignSelf: 'stretch',
    minHeight: 72,
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: 16,
    padding: 2,
    borderWidth: 1,
    borderColor: kitFieldBorder,
    borderRadius: 18,
  },
  // The thicker border takes the place of the padding, so that the text does not move.
  focused: {borderWidth: 3, padding: 0},
  complete: {backgroundColor: kitBannerBlue},
  input: {flex: 1, minWidth: 0, paddingHorizontal: 44, paddingVertical: 12, textAlign: 'center', outlineWidth: 0},
  clear: {position: 'absolute', right: 14},
})
