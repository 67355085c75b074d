import {fetchPages} from '@/design/fetchPages'
import {showAppUpdateDialog} from '@/session/appUpdate'
import type {ScannerOptions} from './ScannerOptions'

export {logScanResult} from './logScanResult'
export type {ScannerOptions}

/** Camera and reader come with the first scan, unless they are there already. */
export const fetchScanner = () => import('./screens')
const scanner = () => fetchPages(fetchScanner)

/** Asks for a code, read by the camera or typed. Gives nothing when the person has left. */
export const scanCode = async (options: ScannerOptions): Promise<string | undefined> =>
  (await scanner())?.showScanner(options)

/** Takes any code that the app knows and opens what it is for; its texts may say what the person came for. */
export const openGenericScanner = async (texts?: {title?: string; instruction?: string}) =>
  (await scanner())?.openGenericScanner(texts)

/** For buttons and links that anybody may press: an old version is asked to update first. */
export async function openHomeScanner(): Promise<void> {
  if (!showAppUpdateDialog()) await openGenericScanner()
}
