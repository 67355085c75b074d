import {returnToRoute} from '@/design/navigation'
import {AmplitudService} from '@/platform/analytics'
import {scanCode} from '@/features/scanner'
import {registerHome} from '../homeChanges'
import {homeEnergy} from '../HomeEnergyStore'
import {openAlias} from './openAlias'
import {explainRefusal} from './RegistrationErrorPage'
import {allowTriesAnew, refusalFor, unclear} from './registrationRefusals'

/** "F" and eight more characters. */
const isValidRegistrationCode = (code: string) => /^f.{8}$/i.test(code)

/** From the code on the device to a home that has a name. */
export async function openRegistrationScanner(): Promise<void> {
  const code = await scanCode({
    instructionText: 'Escanea el código de barras al reverso de tu dispositivo',
    manualHintText: 'Si tienes problemas, ingresa el código manualmente',
    manualEntryText: 'Introduce el código numérico cercano al código de barra para continuar',
    maxCodeLength: 9,
    validator: isValidRegistrationCode,
  })
  if (!code) return
  allowTriesAnew()
  await registerCode(code.toUpperCase())
}

async function registerCode(code: string): Promise<void> {
  const answer = await registerHome(code)
  if (answer.kind === 'refused') return
  const data = answer.kind === 'answer' ? answer.data : undefined
  if (data && 'location' in data) {
    if (data.answer) AmplitudService.logEvent('respuestaEscanerHelvo', {respuesta_scanner: data.answer})
    homeEnergy().homes.set([data.location])
    // Whoever has registered it on another phone has named it there.
    return data.location.displayName ? returnToRoute('/energia-solar') : openAlias(data.location, true)
  }

  const next = await explainRefusal(data ? refusalFor(data.reason) : unclear)
  if (next === 'scan') return openRegistrationScanner()
  if (next === 'retry') return registerCode(code)
  if (next === 'home') returnToRoute('/hq')
}
