/** Browsers open their settings to nobody. */
export const openAppSettings = async () => false
