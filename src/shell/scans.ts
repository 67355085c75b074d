import {handleLoginCode} from '../features/account'
import {fuelScans} from '../features/fuel'
import {logScanResult, type scanHandlers} from '../features/scanner'

/** What the home scanner's codes open. Every feature adds its own. */
export const scans: typeof scanHandlers = {
  ...fuelScans,
  loginQr(code) {
    void logScanResult('Login QR')
    return handleLoginCode(code)
  },
}
