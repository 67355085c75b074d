import type {ScanFlowKind} from '@/values/enumerations'

/** Opens the page for each kind of scanned code. */
export type ScanHandlers = Partial<Record<ScanFlowKind, (code: string) => unknown>>

/** The shell sets the table, which may still be loading when a code is scanned right after the start. */
export const ScanRouter = {
  handlers: async (): Promise<ScanHandlers> => ({}),
}
