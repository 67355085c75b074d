import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {openRoute} from '@/design/navigation'
import {reasonOf, type Answer} from '@/network/operation'
import {AmplitudService} from '@/platform/analytics'
import {withoutRepetitions} from '@/values/repetitions'
import {deleteAccount} from '../billChanges'
import {logBillsView} from '../billEvents'
import {consultDebtByRut, fetchCurrentDebt} from '../billsApi'
import {bills} from '../BillsStore'
import {showProblem} from '../showProblem'
import {Progress} from '../progress'
import {UserAccount} from '../UserAccount'
import {accountSearch, FoundAccounts, foundAccounts, type SearchKind} from './AccountSearch'

const messages = [
  'Estamos buscando tus cuentas',
  'Encuentra todas tus cuentas en un solo lugar',
  'Seguimos buscando, no salgas de la app',
  'Estamos cerca, estamos buscando las últimas cuentas',
  '¡Falta poco! estamos ordenando tus cuentas',
]
/** Seconds after the start of the search at which the next message is shown. */
const messageSeconds = [5, 9, 13, 20]

const messageAt = (seconds: number) => messages[messageSeconds.filter(turn => seconds >= turn).length]!

/** Runs a search on a page that the user can leave, because a search changes nothing. */
const searchOnPage = <Found,>(fetch: () => Promise<Found>) =>
  fetchOnPage(fetch, onBack => <Progress messageAt={messageAt} onBack={onBack} />)

function showFound(kind: SearchKind, accounts: UserAccount[]) {
  const found = withoutRepetitions(accounts, ({userAccountId}) => userAccountId)
  foundAccounts.take(new FoundAccounts(kind, accountSearch().ruts[kind], found))
  openRoute('/cuentas/encontradas')
}

const isTotalOfTags = (name: string) => name.toUpperCase().includes('PAGO TOTAL TAG')

/** Searches for the debts of a RUT at all companies that identify customers by it. */
export async function searchAccountsByRut(): Promise<void> {
  const search = await searchOnPage(findAccountsByRut)
  if (!search) return
  const {answer} = search
  if (answer.kind !== 'answer') void showProblem(reasonOf(answer))
  else if (answer.data.length) showFound('rut', answer.data)
  else {
    openRoute('/cuentas/sin-resultados', {rut: accountSearch().ruts.rut})
    logBillsView(161, '/pagCueAgrCueRut_sinResultado', 'Pago de Cuentas - Sin resultado busqueda por rut')
  }
  logBillsView(156, '/pagCueAgrCueRut_resultado', 'Pago de Cuentas - resultado busqueda por rut')
}

async function findAccountsByRut(): Promise<Answer<UserAccount[]>> {
  await bills().catalogue.need()
  const answer = await consultDebtByRut(accountSearch().plainRut('rut'), bills().terms.version)
  if (answer.kind !== 'answer') return answer
  const accounts = answer.data.map(record => new UserAccount(record))
  for (const account of accounts) account.accountName ||= bills().companyOf(account)?.name ?? ''
  // "Pago Total TAG" is the sum of the highways' debts, which are listed one by one, too.
  const total = accounts.find(({accountName}) => isTotalOfTags(accountName))
  if (total) await deleteAccount(total.userAccountId, {showLoader: false})
  return {kind: 'answer', data: accounts.filter(({userAccountId}) => userAccountId !== total?.userAccountId)}
}

export async function searchTagAccounts(): Promise<void> {
  const search = await searchOnPage(findTagAccounts)
  if (!search) return
  const {answer} = search
  if (answer.kind !== 'answer') return void showProblem(reasonOf(answer))
  const accounts = answer.data
  showFound('tag', accounts)
  AmplitudService.logEvent('consultaRutTagTotalPdc', {
    n_cuentas_encontradas: accounts.length,
    n_cuentas_con_deuda: accounts.filter(({monto}) => monto > 0).length,
  })
}

/** Queries all highways at once, and leaves out those that don't respond or don't know the RUT. */
async function findTagAccounts(): Promise<Answer<UserAccount[]>> {
  await bills().catalogue.need()
  const highways = bills().companies.filter(
    ({category, name}) => category.toUpperCase().includes('AUTOPISTA') && !isTotalOfTags(name),
  )
  const identifierValue = accountSearch().plainRut('tag')
  const answers = await Promise.all(
    highways.map(({serviceId, name, modalityId, identifier}) =>
      fetchCurrentDebt({
        type: 'tagtotal',
        alias: '',
        agreementId: serviceId,
        agreementName: name,
        modalityId,
        identifierName: identifier.query_identifier_name,
        identifierValue,
        termsVersion: bills().terms.version,
      }),
    ),
  )
  const accounts = answers
    .flatMap(answer => (answer.kind === 'answer' ? UserAccount.found(answer.data) : []))
    .sort((one, other) => other.monto - one.monto)
  if (accounts.length) return {kind: 'answer', data: accounts}
  // A refusal tells the user that trying again is useless, so it only counts when all highways refuse.
  const refusals = answers.flatMap(answer => (answer.kind === 'refused' && answer.code === '400' ? answer : []))
  return (refusals.length === answers.length && refusals[0]) || {kind: 'lost'}
}
