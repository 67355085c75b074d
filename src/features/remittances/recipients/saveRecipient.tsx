import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {pageInFront} from '@/design/pageHandle'
import {ask} from '@/design/questions'
import {OrvelToastController} from '@/design/toast'
import {showWaiting} from '@/design/waiting'
import type {Unmade} from '@/network/change'
import {AmplitudService} from '@/platform/analytics'
import {InfoSheet} from '../InfoSheet'
import {showRemittancesHome} from '../openRemittances'
import {continueToCheckout} from '../payment/continueToCheckout'
import {changeRecipient, keepNewRecipient, tellNotDone} from '../remittanceChanges'
import {rejectionOf} from '../remittancesApi'
import {tagRemittanceButton} from '../remittancesEvents'
import {remittances} from '../RemittancesStore'
import type {SendMoneyState} from '../simulator/SendMoneyState'
import type {RecipientForm} from './RecipientForm'

/** Saves a new recipient, and then goes back, or continues to the payment of `toPay`. */
export async function saveNewRecipient(form: RecipientForm, toPay?: SendMoneyState): Promise<void> {
  const page = pageInFront()
  const recipient = form.toRecipient()
  const answer = await keepNewRecipient(recipient, form.answers)
  if (answer.kind !== 'answer') return tellUnsaved(answer)
  remittances().keepRecipient(recipient)
  tellSaved({isLow: !!toPay})
  if (!toPay) page.close()
  else if (await page.isBackInFront()) await continueToCheckout(recipient, toPay)
}

export async function saveRecipientEdit(form: RecipientForm): Promise<void> {
  tagRemittanceButton('remDes_boton_guardar', 'remVer')
  const page = pageInFront()
  await loadChanges(form)
  const recipient = form.toRecipient()
  const answer = await changeRecipient(recipient, form.answers)
  AmplitudService.logEvent('guardarEdicionDatosDestinatarioRemesas', {
    guarda_destinatario: answer.kind === 'answer',
  })
  if (answer.kind !== 'answer') {
    await tellUnsaved(answer)
    // The recipient may have been deleted on another phone.
    const {savedRecipients, findRecipient} = remittances()
    if (answer.kind === 'refused' && savedRecipients.value && !findRecipient(recipient.destinatario_id)) page.close()
    return
  }
  remittances().keepRecipient(recipient)
  page.close()
  tellSaved()
}

/**
 * The form is sent as a whole. Fields that the user has not changed may have been corrected on another phone, and an
 * outdated account number would send the next transfer to the wrong account.
 */
async function loadChanges(form: RecipientForm): Promise<void> {
  const stopWaiting = showWaiting()
  const {savedRecipients, findRecipient} = remittances()
  const latest = (await savedRecipients.load()) && findRecipient(form.toRecipient().destinatario_id)
  if (latest) form.mergeChanges(latest)
  stopWaiting()
}

/** Shown low on the page when the next page has the recipient's name at its top. */
const tellSaved = ({isLow = false} = {}) =>
  OrvelToastController.show('Los datos de tu contacto se han guardado correctamente', 'success', 5, {isLow})

/** Tells why a recipient was not saved. The form stays open, so that the user can correct it or retry. */
async function tellUnsaved(answer: Unmade): Promise<void> {
  const rejection = rejectionOf(answer)
  if (!rejection) return tellNotDone(answer, 'los datos de tu contacto se guardaron', 'Puedes guardarlos otra vez.')
  const choice = await ask<'home' | 'edit'>(
    answer => (
      <InfoSheet
        onClose={answer}
        image={rejection.icono}
        picture="state_rejected.svg"
        title={rejection.titulo}
        text={rejection.bajada}
        buttons={
          <>
            <OrvelButton label="Volver al inicio" wide style={OrvelButtonStyle.text} onPressed={() => answer('home')} />
            <OrvelButton label="Editar datos bancarios" wide onPressed={() => answer('edit')} />
          </>
        }
      />
    ),
    'sheet',
  ).answered
  if (choice === 'home') showRemittancesHome()
}
