import {openRoute} from '../../design/navigation'
import {showWaiting} from '../../design/waiting'
import {remittancesLogScreenView} from '../../platform/analytics'
import {showRemittancesMessage} from './MessagePage'
import {remittances} from './RemittancesStore'
import {getAwareness, getCurrencies, getRecipients, getRemittanceMovements} from './remittancesApi'

declare module '../../design/navigation' {
  interface Routes {
    /** Sending money is on tab 0, the movements on 1, the recipients on 2. */
    '/remesas': {tab: number}
    '/remesas/bienvenida': undefined
  }
}

const problem = 'Ups! Tuvimos un problema, por favor vuelve a intentarlo.'

/** Opens transfers abroad once everything is there that its tabs need. */
export async function openRemittancesModule(tab = 0): Promise<void> {
  const stopWaiting = showWaiting()
  const loads = await Promise.all([
    loadRemittanceMovements({showError: false}),
    loadRemittanceCurrencies(),
    loadRemittanceRecipients(),
    loadRemittancesAwareness(),
  ]).finally(stopWaiting)
  if (loads.includes(false)) return showRemittancesMessage(problem)
  // Both lists are needed for this, whichever came first.
  remittances().selectDefaultDestinationOption()
  if (remittances().isRemittancesAwarenessDone) return openRoute('/remesas', {tab})
  remittancesLogScreenView(313, '/remAwa', 'Remesas Awareness')
  openRoute('/remesas/bienvenida')
}

export async function loadRemittancesAwareness(): Promise<boolean> {
  const {data} = await getAwareness()
  if (data) remittances().setAwareness(data.status, data.terms)
  return !!data
}

export async function loadRemittanceRecipients(): Promise<boolean> {
  const {data} = await getRecipients()
  remittances().setRecipients(data ?? [])
  return !!data
}

export async function loadRemittanceCurrencies(): Promise<boolean> {
  const {data} = await getCurrencies()
  if (data) remittances().setOptions(data)
  return !!data
}

export async function loadRemittanceMovements({showError = true} = {}): Promise<boolean> {
  const {data} = await getRemittanceMovements()
  if (data) remittances().setMovements(data)
  else if (showError) await showRemittancesMessage(problem)
  return !!data
}
