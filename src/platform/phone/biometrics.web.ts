/* Browsers have no biometrics: a confirmation dialog replaces them. */

export const isAvailable = async (): Promise<boolean> => true

export const confirm = async (reason: string, _options?: {allowsCode?: boolean}): Promise<boolean> =>
  window.confirm(`Verificación de identidad\n\n${reason}`)
