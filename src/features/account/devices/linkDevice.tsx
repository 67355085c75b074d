import {Picture} from '../../../design/Picture'
import {log} from '../../../platform/log'
import {pause} from '../../../values/pause'
import {scanCode} from '../../scanner'
import {logLinkedDevicesButtonClick} from './devicesEvents'
import {linkedDevices} from './LinkedDevicesState'
import {isLoginCode, readLoginCode} from './loginCode'
import {handleQrLoginLink} from './qrSignIn'

/** The new session is listed as soon as its success has been seen. */
const reloadMs = 1000

export async function openLinkDeviceScanner(): Promise<void> {
  logLinkedDevicesButtonClick('vincular')
  const code = await scanCode({
    validator: isLoginCode,
    header: <Picture name="session_qr.svg" width={64} height={64} />,
    instructionText: 'Para iniciar sesión, escanea el código QR que parece en la pantalla',
    // Browsers show nothing under the code that could be typed.
    showManualEntry: false,
    manualHintText: '',
  })
  if (code) await handleLinkDeviceScan(code)
}

async function handleLinkDeviceScan(code: string): Promise<void> {
  if (!(await handleQrLoginLink(readLoginCode(code)))) return log.debug('[handleLinkDeviceScan] nothing was linked')
  await pause(reloadMs)
  await linkedDevices().loadLinkedAccess()
}
