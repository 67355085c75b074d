import {Picture} from '@/design/Picture'
import {scanCode} from '@/features/scanner'
import {logLinkedDevicesButtonClick} from './devicesEvents'
import {isLoginCode} from './loginCode'
import {handleLoginCode} from './qrSignIn'

export async function openLinkDeviceScanner(): Promise<void> {
  logLinkedDevicesButtonClick('vincular')
  const code = await scanCode({
    validator: isLoginCode,
    header: <Picture name="session_qr.svg" width={64} height={64} />,
    instructionText: 'Para iniciar sesión, escanea el código QR que parece en la pantalla',
    // Browsers show only the QR code, and no text that the user could type.
    showManualEntry: false,
    manualHintText: '',
  })
  if (code) await handleLoginCode(code)
}
