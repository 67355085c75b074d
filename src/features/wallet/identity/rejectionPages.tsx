/*
 * Shows a refusal as a page of its own and turns the user's choice into a promise.
 * `showVerificationFailure` opens the page through `ask` and gives it callbacks that supply the
 * answer. `showIdentityNotVerified` uses the same path with fixed texts and no second try.
 */
import {StyleSheet, Text} from 'react-native'
import {OrvelButton} from '../../../design/OrvelButton'
import {OrvelButtonStyle} from '../../../design/OrvelButtonStyle'
import {Picture} from '../../../design/Picture'
import {ask} from '../../../design/questions'
import {Screen} from '../../../design/Screen'
import {buildTextStyle, scaledDimension, titleTextStyle} from '../../../design/text'

/** Tells that a person's identity was refused; true when they want to try again. */
export async function showVerificationFailure(title: string, message: string, canRetry = false): Promise<boolean> {
  // Without `canRetry` the page gets `false` in place of a callback, and that alone removes the
  // button for another try.
  const page = ask<boolean>(
    answer => (
      <RejectionPage
        title={title}
        message={message}
        onRetry={canRetry && (() => answer(true))}
        onClose={() => answer()}
      />
    ),
    'page',
  )
  // "Entendido" answers without a value, which becomes `false` here, so `true` can only come from
  // the retry button.
  return (await page.answered) ?? false
}

export async function showIdentityNotVerified(): Promise<void> {
  // The result is ignored: no retry is offered, so it could only be `false`. Awaiting it lets
  // callers go on after the page is answered.
  await showVerificationFailure(
    '¡No hemos podido verificar tus datos!',
    'Busca un lugar con luz para  tomar  una foto nítida y clara. Ten ojo al encuadrar para que podamos identificarte.',
  )
}

/**
 * `onRetry` is required, so the caller has to state with `false` that there is no second try.
 */
type Props = {title: string; message: string; onRetry: false | (() => void); onClose: () => void}

function RejectionPage({title, message, onRetry, onClose}: Props) {
  // `onRetry` also decides the look of "Entendido": it is the primary button when it stands alone,
  // and outlined beside a retry.
  const buttons = (
    <>
      {onRetry && <OrvelButton label="Volver a intentar" height={48} width={190} onPressed={onRetry} />}
      {onRetry && scaledDimension(0.5)}
      <OrvelButton
        label="Entendido"
        height={48}
        width={Infinity}
        style={onRetry ? OrvelButtonStyle.outlined : OrvelButtonStyle.primary}
        onPressed={onClose}
      />
    </>
  )
  return (
    <Screen hasBack={false} bottom={buttons} contentStyle={styles.content}>
      <Picture name="lib/assets/state_rejected.png" size={96} />
      {scaledDimension()}
      <Text role="heading" style={[titleTextStyle({size: 24}), styles.text]}>
        {title}
      </Text>
      {scaledDimension(0.5)}
      <Text style={[buildTextStyle(), styles.text]}>{message}</Text>
    </Screen>
  )
}

const styles = StyleSheet.create({
  content: {alignItems: 'center', justifyContent: 'center'},
  text: {textAlign: 'center'},
})
