import {OrvelButton} from '../../design/OrvelButton'
import {OrvelButtonStyle} from '../../design/OrvelButtonStyle'
import {PicturePage} from '../../design/PicturePage'
import {ask} from '../../design/questions'

/** Tells that a person's identity was refused; true when they want to try again. */
export async function showVerificationFailure(title: string, message: string, canRetry = false): Promise<boolean> {
  const page = ask<boolean>(
    answer => (
      <PicturePage
        picture="lib/assets/state_rejected.png"
        pictureSize={96}
        title={title}
        text={message}
        bottom={
          <>
            {canRetry && (
              <OrvelButton label="Volver a intentar" height={48} width={Infinity} onPressed={() => answer(true)} />
            )}
            <OrvelButton
              label="Entendido"
              height={48}
              width={Infinity}
              style={canRetry ? OrvelButtonStyle.outlined : OrvelButtonStyle.primary}
              onPressed={() => answer()}
            />
          </>
        }
      />
    ),
    'page',
  )
  return (await page.answered) ?? false
}

export async function showIdentityNotVerified(): Promise<void> {
  await showVerificationFailure(
    '¡No hemos podido verificar tus datos!',
    'Busca un lugar con luz para  tomar  una foto nítida y clara. Ten ojo al encuadrar para que podamos identificarte.',
  )
}
