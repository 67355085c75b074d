/*
 * Draws a refusal as a full page and turns the user's choice into a boolean. The retry button
 * alone answers `true`. "Entendido" answers without a value, and the wrapper turns that into
 * `false`.
 */
import {ButtonPair} from '@/design/ButtonPair'
import {OrvelButton} from '@/design/OrvelButton'
import {PicturePage} from '@/design/PicturePage'
import {notVerified} from './identityTexts'
import {showPage} from './stage'

type Refusal = {title: string; message: string; canRetry?: boolean}

/** Tells the user why their identity was rejected. Returns `true` when they want to try again. */
export async function showVerificationFailure(refusal: Refusal, show = showPage): Promise<boolean> {
  // Without `canRetry` the page has a single button, so the result can't be `true`.
  const {title, message, canRetry = false} = refusal
  const wantsToRetry = await show<boolean>(answer => (
    <PicturePage
      picture="lib/assets/state_rejected.png"
      title={title}
      text={message}
      bottom={
        canRetry ? (
          <ButtonPair main="Volver a intentar" onMain={() => answer(true)} other="Entendido" onOther={() => answer()} />
        ) : (
          <OrvelButton label="Entendido" wide onPressed={() => answer()} />
        )
      }
    />
  ))
  // `show` also gives `undefined` when the user leaves the page without a button.
  return wantsToRetry ?? false
}

/**
 * A flow can pass the `show` of its own stage, and the page then replaces the current step.
 */
export const showIdentityNotVerified = (show = showPage) => showVerificationFailure(notVerified, show)
