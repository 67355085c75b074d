import {openRoute, returnToRoute} from '../../../design/navigation'
import {showWaiting} from '../../../design/waiting'
import {AmplitudService} from '../../../platform/analytics'
import {scanCode} from '../../scanner'
import {registerLocationCode} from '../homeEnergyApi'
import {homeEnergy} from '../HomeEnergyStore'
import {explainRefusal} from './RegistrationErrorPage'
import {allowTriesAnew, refusalFor} from './registrationRefusals'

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

async function registerCode(code: string, isRepeated = false): Promise<void> {
  const store = homeEnergy()
  const stopWaiting = showWaiting()
  const {location, reason, answer} = await registerLocationCode(code)
  // The answer to the try before may have been lost: then the home is theirs already.
  const mayBeTheirs = isRepeated && reason === 'ALREADY_REGISTERED'
  if (mayBeTheirs) await store.loadLocations()
  stopWaiting()
  if (location) {
    void AmplitudService.logEvent('respuestaEscanerHelvo', {respuesta_scanner: answer})
    store.setLocations([location])
  }
  if (location || (mayBeTheirs && store.currentLocation)) return nameHome()

  const next = await explainRefusal(refusalFor(reason))
  if (next === 'scan') return openRegistrationScanner()
  if (next === 'retry') return registerCode(code, true)
  if (next === 'home') returnToRoute('/hq')
}

/** The page behind has become that of the home by now. */
function nameHome() {
  returnToRoute('/energia-solar')
  openRoute('/energia-solar/alias')
}
