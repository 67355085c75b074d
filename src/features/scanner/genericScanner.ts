/*
 * Runs a general scan from opening the scanner to opening what belongs to the code. One code is
 * awaited, trimmed and classified, and its kind picks a handler from a table that is loaded only
 * then. An unknown kind leads to an explanation whose button starts the whole flow again.
 */
import {showMessage} from '@/design/dialogs'
import {fetchPages} from '@/design/fetchPages'
import {firebaseGenericTag, FirebaseTagEvents} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {log} from '@/platform/log'
import {userDataState} from '@/session/appState'
import {ScanRouter} from '@/session/scans'
import {classifyScanCode, isAcceptableScanCode} from './classifyScanCode'
import {logScanResult} from './logScanResult'
import {showScanner} from './QrScannerScreen'

type ScannerTexts = {title?: string; instruction?: string}

export async function openGenericScanner({title, instruction}: ScannerTexts = {}): Promise<void> {
  logScanScreenView()
  const code = await showScanner({
    instructionText: title,
    manualHintText: instruction,
    validator: isAcceptableScanCode,
    maxCodeLength: 25,
    zoomLevel: 2,
    analyticsEvent: {amplitude: {name: 'ingresoCodigoManual'}},
  })
  // Leaving the scanner gives no code, and the flow ends without a message.
  if (code) await routeScannedCode(code.trim())
}

function logScanScreenView() {
  FirebaseTagEvents.logScreenView(38, '/gen_escanearCodigo', 'Generico - Escanear Codigo')
  firebaseGenericTag('home_escanear', {tipo_fidelidad: userDataState.loyaltyName, id_equipo: getDeviceId()})
}

async function routeScannedCode(code: string) {
  const kind = classifyScanCode(code)
  log.debug(`[routeScannedCode] ${kind}`)
  if (kind === 'unknown') return explainCodes()
  const handlers = await fetchPages(ScanRouter.handlers)
  // Nothing opens when the table is unavailable or has no entry for this kind.
  await handlers?.[kind]?.(code)
}

async function explainCodes() {
  logScanResult('Codigo Desconocido')
  await showMessage({
    title: '¿Intentando comprar?',
    message: 'Para iniciar, escanea el código de la estación o tienda',
    primaryLabel: 'Aceptar',
    // The new scan uses the default texts, not those of the first call.
    onPrimary: () => openGenericScanner(),
  })
}
