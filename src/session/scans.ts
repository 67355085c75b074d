import type {ScanFlowKind} from '@/values/enumerations'

/** What opens for each kind of scanned code. */
export type ScanHandlers = Partial<Record<ScanFlowKind, (code: string) => unknown>>

/** The shell has the table; it may still be on its way when somebody scans right after the start. */
export const ScanRouter = {
  handlers: async (): Promise<ScanHandlers> => ({}),
}
