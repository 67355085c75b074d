/* Colours of movements by their state. */
export const paleGreen = '#F2FFF8'
export const waitingAmber = '#B7791F'
