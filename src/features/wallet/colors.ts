/* Colours of movements by their state. */
export const inGreen = '#1E9E5A'
export const paleGreen = '#F2FFF8'
export const waitingAmber = '#B7791F'
