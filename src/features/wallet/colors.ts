/* What money has done: come in, waited or failed. */
export const inGreen = '#1E9E5A'
export const paleGreen = '#F2FFF8'
export const waitingAmber = '#B7791F'
