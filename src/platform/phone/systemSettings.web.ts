/* Browsers open their settings to nobody. */

export const openAppSettings = async () => false
export const openLocationSettings = async () => false
