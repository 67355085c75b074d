/*
 * Shows a screen with one button for each possible ending and turns the tapped one into the result
 * of a check. A check takes two calls in a fixed order: initializeIdentityCheck stores an
 * authorization, then startIdentityCheck uses it up, passes the screen to the caller's showScreen
 * and waits until that ends. The tapped ending travels as the same object from the button through
 * onEnd to the caller, except for one that becomes an exception. The authorization is shared by
 * the whole module, so each check needs its own initialization.
 */
import {useContext, type ReactElement} from 'react'
import {Pressable, ScrollView, StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {fontFace} from '../phone/fonts'

/*
 * Replaces the identity check of an external company, whose SDK is not part of this app. It has the same two calls and
 * the same results, but takes no photographs: the user picks the result.
 */

/** Colours as "aarrggbb". */
export type IdentityCheckColours = Record<string, string | {light: string; dark: string}>
/** Contains "errorCode" after a failure. */
export type IdentityCheckResult = Record<string, unknown>
/** Shows the check over the app until it ends. Returns `undefined` when the user leaves it with the system's back. */
type ShowScreen = (
  draw: (end: (result: IdentityCheckResult) => void) => ReactElement,
) => Promise<IdentityCheckResult | undefined>

/**
 * The passed value is a text, not a boolean. With 'false' the result still has no errorCode, so
 * only the credential tells that the face did not match.
 */
const pictures = (passed: string): IdentityCheckResult => ({
  accountId: 'local-account',
  workflowId: 'local-workflow',
  credentials: [{credentialId: 'local-credential', credentialCategory: 'FACEMAP', passed}],
})
/**
 * Serves both the Cancelar button and the system's back, so callers can't tell them apart.
 */
const left: IdentityCheckResult = {errorCode: 'left', errorMessage: 'The person left'}
/**
 * Never reaches callers as a result: startIdentityCheck compares by identity and throws for this
 * very object. A copy with the same fields would be returned like the other endings.
 */
const broken: IdentityCheckResult = {errorCode: 'broken', errorMessage: 'The service does not answer'}

/**
 * The keys are the button labels, shown in this order, and the first gets the primary colours. The
 * empty object is an ending with neither an errorCode nor credentials.
 */
const endings: Record<string, IdentityCheckResult> = {
  'Fotos tomadas': pictures('true'),
  'Fotos borrosas': {errorCode: 'blurred', errorMessage: 'The pictures are not clear'},
  'Rostro de otra persona': pictures('false'),
  'Fotos sin resultado': {},
  'Servicio caído': broken,
  Cancelar: left,
}

let authorization = ''

export function initializeIdentityCheck(token: string, _dataCentre: 'US') {
  if (!token) throw new Error('An identity check needs an authorization')
  authorization = token
}

export async function startIdentityCheck(
  colours: IdentityCheckColours,
  showScreen: ShowScreen,
): Promise<IdentityCheckResult> {
  // Also stops a second check that starts without a new initialization, even while the first is
  // still open. Here callers get a rejected promise, whereas initializeIdentityCheck throws at
  // once.
  if (!authorization) throw new Error('The identity check is not initialized')
  // An authorization is valid for one check.
  authorization = ''
  const result = (await showScreen(end => <IdentityCheckScreen colours={colours} onEnd={end} />)) ?? left
  if (result === broken) throw new Error('The identity check does not answer')
  return result
}

type IdentityCheckScreenProps = {colours: IdentityCheckColours; onEnd: (result: IdentityCheckResult) => void}

function IdentityCheckScreen({colours, onEnd}: IdentityCheckScreenProps) {
  // Without a provider above this screen the context is null, and the paddings below are then left
  // undefined.
  const insets = useContext(SafeAreaInsetsContext)
  // Of a light and dark pair this takes the light one, which suits the fixed white background. A
  // name missing from colours gives opaque black: cssColour falls back to "ff000000", which
  // becomes "#000000ff".
  const color = (name: string) => {
    const value = colours[name]
    return cssColour(typeof value === 'object' ? value.light : value)
  }
  const text = {color: color('textForegroundColor')}
  return (
    <View style={[styles.screen, {paddingTop: insets?.top, paddingBottom: insets?.bottom}]}>
      <ScrollView contentContainerStyle={styles.content}>
        <View style={[styles.frame, {borderColor: color('scanOverlayLivenessStroke')}]} />
        <Text role="heading" style={[styles.title, fontFace(700), text]}>
          Verificación de identidad
        </Text>
        <Text style={[styles.text, fontFace(400), text]}>
          Esta pantalla reemplaza al servicio externo que fotografía tu cédula y tu rostro. Elige cómo termina.
        </Text>
      </ScrollView>
      {Object.entries(endings).map(([label, result], index) => (
        <Pressable
          key={label}
          role="button"
          onPress={() => onEnd(result)}
          style={({pressed}) => [
            styles.button,
            {backgroundColor: color(index ? 'secondaryButtonBackground' : 'primaryButtonBackground')},
            pressed && styles.pressed,
          ]}
        >
          <Text
            style={[
              styles.label,
              fontFace(500),
              {color: color(index ? 'secondaryButtonText' : 'primaryButtonForeground')},
            ]}
          >
            {label}
          </Text>
        </Pressable>
      ))}
    </View>
  )
}

/** Converts "aarrggbb" to CSS: "ff0062f7" becomes "#0062f7ff". */
const cssColour = (argb = 'ff000000') => `#${argb.slice(2)}${argb.slice(0, 2)}`

/**
 * The radii are half of a side: 48 for the frame's width of 96, and 24 for the button's minimum
 * height of 48, which gives both fully round ends.
 */
const styles = StyleSheet.create({
  screen: {flex: 1, backgroundColor: '#FFFFFF'},
  content: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 32},
  frame: {width: 96, height: 120, borderRadius: 48, borderWidth: 4, marginBottom: 16},
  title: {fontSize: 20, textAlign: 'center', marginBottom: 8},
  text: {fontSize: 16, textAlign: 'center'},
  button: {minHeight: 48, borderRadius: 24, marginHorizontal: 24, marginBottom: 12, justifyContent: 'center'},
  pressed: {opacity: 0.6},
  label: {fontSize: 16, textAlign: 'center'},
})
