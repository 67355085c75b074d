/*
 * Carries out the last step of opening a business account. After a valid PIN the form's request is
 * sent once, and the returned account id is then followed until the account is ready, fails or
 * takes too long. A failure page may lead back to the waiting, but never to a second creation. On
 * success a welcome page is shown, the form is emptied and the business home opens. Endings
 * without an answer, such as a cancelled or closed page, stop quietly.
 */
import {Text} from 'react-native'
import {closeService, openRoute, returnToRoute} from '@/design/navigation'
import {coverPage} from '@/design/loading/coverPage'
import {isSignedOutOrCancelled, withResponse} from '@/network/change'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitBlue} from '@/design/palette'
import {PicturePage} from '@/design/PicturePage'
import {ask} from '@/design/questions'
import {AmplitudService} from '@/platform/analytics'
import {or, text} from '@/values/records'
import {PaymentWaiting} from '@/features/payments'
import {requestPinAuthorization} from '@/features/pin'
import {createBusinessAccount, waitForBusinessAccount} from '../businessAccount'
import {showWalletError} from '../showWalletError'
import {wallet} from '../WalletStore'
import {businessForm} from './BusinessForm'

/** Asks for the PIN, creates the business account and waits until it can be used. */
export async function activateBusinessAccount(): Promise<void> {
  // Anything but a valid PIN ends here, before any request is sent. The form keeps its answers.
  if ((await requestPinAuthorization()).pinStatus !== 'valid') {
    return showWalletError('Lo sentimos, PIN inválido', 'No pudimos activar tu cuenta Orvel Pay Negocio')
  }
  const created = await createBusinessAccount(businessForm().request)
  // An answer only means that the creation was accepted; its data is the account id that the
  // waiting needs.
  if (created.kind === 'answer') return followCreation(created.data)
  // The request may or may not have reached its goal, so the user is told to look again later
  // instead of being told that it failed.
  if (created.kind === 'lost') {
    return showWalletError(
      'No pudimos saber si tu cuenta Orvel Pay Negocio se creó',
      withResponse('Vuelve a Orvel Pay en unos minutos. Si aún no está, actívala otra vez.', created.message),
      {isUnclear: true},
    )
  }
  // Must come before the general error below, so that signing out or cancelling shows no error
  // page.
  if (isSignedOutOrCancelled(created)) return undefined
  const {message, details} = created
  // An empty message falls back to the general sentence, so the error page always has a title.
  const title = message || 'Lo sentimos, ha ocurrido un error, intente nuevamente.'
  return showWalletError(title, or(text, '')(details.detail))
}

async function followCreation(accountId: string): Promise<void> {
  // Each turn waits again for the same account id. The creation is outside the loop, so
  // "Reintentar" cannot create another account.
  for (;;) {
    const ended = await coverPage(
      () => (
        <PaymentWaiting
          title="¡Falta poco!, nos quedan los últimos detalles"
          text="Este proceso podría tardar más de lo esperado. Por favor, no salgas de la aplicación "
        />
      ),
      () => waitForBusinessAccount(accountId),
    )
    // The waiting was ended without an outcome, so there is nothing to report.
    if (!ended) return
    if (ended.outcome === 'ready') return welcome()
    // Only an overdue account can be waited for again. For other outcomes the page offers just
    // "Salir", and the loop ends.
    if (!(await showFailure(ended.outcome === 'overdue'))) return
  }
}

/** Returns `true` when the user wants to go on waiting. "Salir" closes the wallet. */
async function showFailure(canRetry: boolean): Promise<boolean> {
  const message = canRetry
    ? 'Lo sentimos ha ocurrido un error validando la información. Inténtalo nuevamente.'
    : 'Nuestros servicios están con intermitencia. \nPor favor, Inténtalo nuevamente más tarde'
  // Three results are possible: true for "Reintentar", false for "Salir", and undefined when the
  // page was closed without a choice.
  const isRetrying = await ask<boolean>(
    answer => (
      <PicturePage
        stays
        picture="state_rejected.svg"
        title="No pudimos activar tu cuenta Orvel Pay Negocio"
        text={message}
        bottom={
          <>
            <OrvelButton
              label="Salir"
              wide
              style={canRetry ? OrvelButtonStyle.outlined : undefined}
              onPressed={() => answer(false)}
            />
            {canRetry && <OrvelButton label="Reintentar" wide onPressed={() => answer(true)} />}
          </>
        }
      />
    ),
    'page',
  ).answered
  // A cancelled PIN closes the wallet, and this page with it.
  if (isRetrying === undefined) return false
  // Logged only for the page with both buttons, where the user had a real choice.
  if (canRetry) {
    AmplitudService.logEvent('respuestaCreacionNokOPN', {nombre_cta: isRetrying ? 'Reintentar' : 'Salir'})
  }
  // Reached with false only after "Salir" was pressed, because undefined has already returned
  // above.
  if (!isRetrying) closeService()
  return isRetrying
}

async function welcome(): Promise<void> {
  const isRead = await ask<true>(
    answer => (
      <PicturePage
        stays
        picture="wallet_final_config_activation.svg"
        title={
          <>
            ¡Listo! Activaste tu cuenta Orvel Pay<Text style={{color: kitBlue}}> Negocio</Text>
          </>
        }
        text="Comencemos con los primeros pasos para utilizar tu cuenta"
        bottom={<OrvelButton label="Continuar" wide onPressed={() => answer(true)} />}
      />
    ),
    'page',
  ).answered
  // If the page goes away without "Continuar", the form is not cleared and the home is not opened.
  if (!isRead) return
  AmplitudService.logEvent('respuestaCreacionOkOPN', {
    nombre_cta: 'Continuar',
    respuesta_creacion_opn: wallet().businessAccount?.cuentaId,
  })
  // The answers are kept until this point, so after an earlier failure the user can try again
  // without typing everything anew.
  businessForm().clearAll()
  openBusinessHome()
}

/** Opens the business home on top of the wallet's home, closes all other pages, and loads the balance. */
export function openBusinessHome(): void {
  // Returning has to come first: it leaves the wallet's home on top, and the business home is then
  // opened directly above it.
  returnToRoute('/orvelpay')
  openRoute('/orvelpay/negocio')
  // Not awaited, so the page is opened without waiting for the balance.
  void wallet().refreshQuietly()
}
