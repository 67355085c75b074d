/* A page cannot open the browser's settings. */

export const openAppSettings = async () => false
export const openLocationSettings = async () => false
