/*
 * Joins or leaves the carbon programme and shows the user the outcome. Both exported functions log
 * the confirmation, remember the current page and hand the new state to one shared function, which
 * makes the request. On success the page is replaced; otherwise a message is shown and the user
 * stays where they were.
 */
import {pageInFront} from '@/design/pageHandle'
import {tellUnmade} from '@/network/change'
import {AmplitudService} from '@/platform/analytics'
import {setCarbonCompensation} from './carbonApi'

export async function activateCarbonProgramme(): Promise<void> {
  AmplitudService.logEvent('confirmarActivacionCompHuella', undefined, {es_huella_carbono: true})
  // Taken before the request, so that the page replaced is the one the user confirmed on, even if
  // another comes to the front meanwhile.
  const page = pageInFront()
  if (await change(1)) page.replace('/huella-de-carbono/activada')
}

export async function deactivateCarbonProgramme(): Promise<void> {
  AmplitudService.logEvent('confirmarDesactivacionHuella', undefined, {es_huella_carbono: false})
  const page = pageInFront()
  if (await change(0)) page.replace('/huella-de-carbono', {isActive: false})
}

/**
 * Resolves to true once the new state is confirmed. For any other result it first waits for the
 * message to the user, then gives false, so callers need no error message of their own.
 */
async function change(state: 0 | 1): Promise<boolean> {
  const answer = await setCarbonCompensation(state)
  if (answer.kind === 'answer') return true
  await tellUnmade(answer, {
    message: 'Lo sentimos ha ocurrido un error al compensar su huella de carbono.',
    whether: state ? 'el programa se activó' : 'el programa se desactivó',
    next: 'Vuelve a abrirlo: ahí verás si está activo.',
  })
  return false
}
