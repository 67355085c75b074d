export type Phone = {
  /** Unique device id, or an empty text if the system returns none. */
  id: string
  appVersion: string
  system: string
  systemVersion: string
  brand: string
  model: string
  isPhysical: boolean
}
