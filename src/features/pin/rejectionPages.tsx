import {OrvelButton} from '../../design/OrvelButton'
import {OrvelButtonStyle} from '../../design/OrvelButtonStyle'
import {PicturePage} from '../../design/PicturePage'
import {notVerified} from './notVerified'
import {showPage} from './stage'

type Refusal = {title: string; message: string; canRetry?: boolean}

/** Tells that a person's identity was refused; true when they want to try again. */
export async function showVerificationFailure(refusal: Refusal, show = showPage): Promise<boolean> {
  const {title, message, canRetry = false} = refusal
  const wantsToRetry = await show<boolean>(answer => (
    <PicturePage
      picture="lib/assets/state_rejected.png"
      title={title}
      text={message}
      bottom={
        <>
          {canRetry && <OrvelButton label="Volver a intentar" wide onPressed={() => answer(true)} />}
          <OrvelButton
            label="Entendido"
            wide
            style={canRetry ? OrvelButtonStyle.outlined : OrvelButtonStyle.primary}
            onPressed={() => answer()}
          />
        </>
      }
    />
  ))
  return wantsToRetry ?? false
}

export const showIdentityNotVerified = (show = showPage) => showVerificationFailure(notVerified, show)
