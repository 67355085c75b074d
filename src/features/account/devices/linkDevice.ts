/*
 * Takes the text of a sign-in code through to a refreshed list of devices. The text is checked
 * first, then its parameters are read and handed to the sign-in, which asks the user. The list is
 * loaded again only if that returned true.
 */
import {log} from '../../../platform/log'
import {logLinkedDevicesButtonClick} from './devicesEvents'
import {linkedDevices} from './LinkedDevicesState'
import {isLoginCode, readLoginCode} from './loginCode'
import {handleQrLoginLink} from './qrSignIn'

/** The new session is listed as soon as its success has been seen. */
const reloadMs = 1000

type ScanOptions = {picture: string; text: string; accepts: (code: string) => boolean}
const scanCode = async (_options: ScanOptions): Promise<string | undefined> => undefined

export async function openLinkDeviceScanner(): Promise<void> {
  logLinkedDevicesButtonClick('vincular')
  const code = await scanCode({
    picture: 'session_qr.svg',
    text: 'Para iniciar sesión, escanea el código QR que parece en la pantalla',
    accepts: isLoginCode,
  })
  if (code) await handleLinkDeviceScan(code)
}

/**
 * A text without `loginqr` ends in a log entry, and a refused or cancelled sign-in leaves the list
 * alone.
 */
export async function handleLinkDeviceScan(code: string): Promise<void> {
  if (!isLoginCode(code)) return log.debug('[handleLinkDeviceScan] another kind of code')
  if (!(await handleQrLoginLink(readLoginCode(code)))) return
  await new Promise(resolve => setTimeout(resolve, reloadMs))
  await linkedDevices().loadLinkedAccess()
}
