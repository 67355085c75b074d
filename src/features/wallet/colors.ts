import {warningGround} from '../../design/palette'

/* What money has done: come in, waited or failed. */
export const inGreen = '#1E9E5A'
export const paleGreen = '#F2FFF8'
export const waitingAmber = '#B7791F'
export const paleAmber = warningGround
export const paleRed = '#FFF1F1'
