/** Where a code leads that the home scanner has read. */
export type ScanFlowKind =
  | 'ambrel'
  | 'cardTransaction'
  | 'cashPaymentWithdrawal'
  | 'fogonBurger'
  | 'island'
  | 'loginQr'
  | 'nimboExpress'
  | 'numerals'
  | 'physicalCardQr'
  | 'prime'
  | 'qrPayAndCharge'
  | 'referral'
  | 'unknown'
  | 'zizudi'
  | 'zumbra'

export type ScanHandler = (code: string) => unknown

/** What opens for each kind of code. */
export const scanHandlers: Partial<Record<ScanFlowKind, ScanHandler>> = {}
