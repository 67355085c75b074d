/** Browsers open their settings to nobody. */
export const openLocationSettings = async () => false
