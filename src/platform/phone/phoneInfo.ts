export type Phone = {
  /** What tells this phone from all others; empty when the system gives nothing. */
  id: string
  appVersion: string
  system: string
  systemVersion: string
  brand: string
  model: string
  isPhysical: boolean
}
