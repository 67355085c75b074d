import {showWaiting} from '../../../design/waiting'
import type {Answer} from '../../../network/operation'
import {AmplitudService} from '../../../platform/analytics'
import {logHomeScreenView, tagBills, tagBillsButton} from '../billEvents'
import type {DebtQueryResult, ServiceCompany} from '../billRecords'
import {complaintOf, fetchCurrentDebt} from '../billsApi'
import {bills} from '../BillsStore'
import {showSavedAccounts} from '../saveFoundAccounts'
import {UserAccount} from '../UserAccount'
import {showAccountWithoutDebt, showLookUpFailure} from './lookUpSheets'

/** Who owes something finds the account among their own; else it is told, and kept if they want. */
export async function lookUpAccountDebt(company: ServiceCompany, identifier: string, alias: string): Promise<void> {
  tagBillsButton('pagCueAgrCueCat', 'pagCueAgrCueCat_boton_continuar')
  const stopWaiting = showWaiting()
  const answer = await fetchCurrentDebt({
    type: 'debt',
    alias,
    agreementId: company.serviceId,
    agreementName: company.name,
    modalityId: company.modalityId,
    identifierName: company.identifier.query_identifier_name,
    identifierValue: identifier,
    termsVersion: bills().terms.version,
  }).finally(stopWaiting)
  void AmplitudService.logEvent('busquedaCuentaPdc', {respuesta_codigo: codeOf(answer)})
  if (answer.kind !== 'answer') {
    const reason = answer.kind === 'refused' && complaintOf(answer).reason
    if (reason) tagBills('modal_error_ver', 'pagCueAgrCueCat', `pagCueAgrCueRut_error[${reason}]`, 21)
    return showLookUpFailure(answer)
  }
  const {data} = answer
  // The back end has kept it by itself.
  if (data.statusCode !== '206') {
    showSavedAccounts([UserAccount.found(data)])
    return logHomeScreenView()
  }
  return showAccountWithoutDebt(company, data)
}

const codeOf = (answer: Answer<DebtQueryResult>) => {
  if (answer.kind === 'answer') return answer.data.statusCode
  return answer.kind === 'refused' ? answer.code : String(answer.status ?? 500)
}
