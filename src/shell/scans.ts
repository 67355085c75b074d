import {handleLoginCode} from '../features/account'
import {logScanResult, type ScanFlowKind, type ScanHandler} from '../features/scanner'

/** What the home scanner's codes open. Every feature adds its own. */
export const scans: Partial<Record<ScanFlowKind, ScanHandler>> = {
  loginQr(code) {
    void logScanResult('Login QR')
    return handleLoginCode(code)
  },
}
