/* Browsers recognise nobody: a question of the browser's own stands in for finger and face. */

export const isAvailable = async (): Promise<boolean> => true

export const confirm = async (reason: string, _options?: {allowsCode?: boolean}): Promise<boolean> =>
  window.confirm(`Verificación de identidad\n\n${reason}`)
