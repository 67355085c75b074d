/*
 * Leads the user from the scanner to a registered home, or through the error page to another
 * attempt. `registerCode` calls itself for a retry with the same code, while a new scan starts
 * over in `openRegistrationScanner`.
 */
import {returnToRoute} from '@/design/navigation'
import {isSignedOutOrCancelled} from '@/network/change'
import {AmplitudService} from '@/platform/analytics'
import {scanCode} from '@/features/scanner'
import {registerHome} from '../homeChanges'
import {refusalIn} from '../homeEnergyApi'
import {homeEnergy} from '../HomeEnergyStore'
import {openAlias} from './openAlias'
import {explainRefusal} from './RegistrationErrorPage'
import {resetTries, refusalFor, unclear} from './registrationRefusals'

/** Matches "F" and eight more characters. */
const isValidRegistrationCode = (code: string) => /^f.{8}$/i.test(code)

/** Scans the code of a device, registers its home, and asks for an alias. */
export async function openRegistrationScanner(): Promise<void> {
  const code = await scanCode({
    instructionText: 'Escanea el código de barras al reverso de tu dispositivo',
    manualHintText: 'Si tienes problemas, ingresa el código manualmente',
    manualEntryText: 'Introduce el código numérico cercano al código de barra para continuar',
    maxCodeLength: 9,
    validator: isValidRegistrationCode,
  })
  if (!code) return
  // Must stay outside `registerCode`: a retry would otherwise restore the three attempts, and
  // `refusalFor` would never reach the last one.
  resetTries()
  // The validator ignores case, so "f12345678" is accepted and sent as "F12345678".
  await registerCode(code.toUpperCase())
}

async function registerCode(code: string): Promise<void> {
  const answer = await registerHome(code)
  if (isSignedOutOrCancelled(answer)) return
  if (answer.kind === 'answer') {
    const {location, answer: said} = answer.data
    // Empty when the list of homes, and not a response, proved the registration.
    if (said) AmplitudService.logEvent('respuestaEscanerHelvo', {respuesta_scanner: said})
    homeEnergy().homes.set([location])
    // A home that was registered on another phone has its name already.
    return location.displayName ? returnToRoute('/energia-solar') : openAlias(location, true)
  }

  // A lost response does not go through `refusalFor` and so uses up no attempt.
  const next = await explainRefusal(
    answer.kind === 'lost' ? unclear(answer.message) : refusalFor(refusalIn(answer.details)),
  )
  if (next === 'scan') return openRegistrationScanner()
  if (next === 'retry') return registerCode(code)
  if (next === 'home') returnToRoute('/hq')
}
