import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {tellUnknown} from '@/network/change'
import type {Answer} from '@/network/operation'
import {AmplitudService} from '@/platform/analytics'
import {logHomeScreenView, tagBills, tagBillsButton} from '../billEvents'
import type {DebtQueryResult, ServiceCompany} from '../billRecords'
import {lookForAccount} from '../billChanges'
import {complaintOf} from '../billsApi'
import {bills} from '../BillsStore'
import {showSavedAccounts} from '../saveFoundAccounts'
import {isBeingPaid} from '../payment/billAdapter'
import {UserAccount} from '../UserAccount'
import {showAccountWithoutDebt, showLookUpFailure} from './lookUpSheets'

/**
 * Requests the debt of an account. The back end saves an account with a debt at once. Without a debt, the user is asked
 * whether to save it.
 */
export async function lookUpAccountDebt(company: ServiceCompany, identifier: string, alias: string): Promise<void> {
  tagBillsButton('pagCueAgrCueCat', 'pagCueAgrCueCat_boton_continuar')
  const search = await fetchOnPage(() => findAccount(company, identifier, alias), 'Busca tu cuenta')
  if (!search) return
  const {answer} = search
  AmplitudService.logEvent('busquedaCuentaPdc', {respuesta_codigo: codeOf(answer)})
  if (answer.kind === 'lost') {
    return tellUnknown(answer, {whether: 'tu cuenta tiene deuda', next: 'Puedes buscarla otra vez.'})
  }
  if (answer.kind === 'refused') {
    const {reason} = complaintOf(answer)
    if (reason) tagBills('modal_error_ver', 'pagCueAgrCueCat', `pagCueAgrCueRut_error[${reason}]`, 21)
    return showLookUpFailure(answer)
  }
  if (!isKept(answer.data)) return showAccountWithoutDebt(company, answer.data)
  showSavedAccounts()
  logHomeScreenView()
}

/** Adds an account that the back end has saved to the user's list, even when the user has left the page meanwhile. */
async function findAccount(company: ServiceCompany, identifierValue: string, alias: string) {
  const answer = await lookForAccount({
    alias,
    agreementId: company.serviceId,
    agreementName: company.name,
    modalityId: company.modalityId,
    identifierName: company.identifier.query_identifier_name,
    identifierValue,
    termsVersion: bills().terms.version,
  })
  if (answer.kind === 'answer' && isKept(answer.data)) {
    const account = UserAccount.found(answer.data)
    if (await isBeingPaid(account.userAccountId, bills().history)) account.waitForPayment()
    bills().addAccounts([account])
  }
  return answer
}

const isKept = ({statusCode}: DebtQueryResult) => statusCode !== '206'

const codeOf = (answer: Answer<DebtQueryResult>) => {
  if (answer.kind === 'answer') return answer.data.statusCode
  return answer.kind === 'refused' ? answer.code : String(answer.status ?? 500)
}
