import type {ScanFlowKind} from '../../values/enumerations'

type ScanHandler = (code: string) => unknown

/** What opens for each kind of code. */
export const scanHandlers: Partial<Record<ScanFlowKind, ScanHandler>> = {}
