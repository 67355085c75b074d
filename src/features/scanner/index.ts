import {fetchPages} from '@/design/fetchPages'
import {showAppUpdateDialog} from '@/session/appUpdate'
import type {ScannerOptions} from './ScannerOptions'

export {logScanResult} from './logScanResult'
export {tellInvalidCode} from './tellInvalidCode'
export type {ScannerOptions}

/** The code of camera and reader is loaded with the first scan. */
export const fetchScanner = () => import('./screens')
const scanner = () => fetchPages(fetchScanner)

/** Asks the user to scan or type a code. Returns `undefined` when they leave. */
export const scanCode = async (options: ScannerOptions): Promise<string | undefined> =>
  (await scanner())?.showScanner(options)

/**
 * Opens the scanner for all codes of the app, and then the page that belongs to the scanned code. `texts` can say what
 * to scan.
 */
export const openGenericScanner = async (texts?: {title?: string; instruction?: string}) =>
  (await scanner())?.openGenericScanner(texts)

/** Opens the same scanner from buttons and links. Users of an outdated app are asked to update it first. */
export async function openHomeScanner(): Promise<void> {
  if (!showAppUpdateDialog()) await openGenericScanner()
}
