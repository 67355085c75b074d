/* Why the loyalty programme lets no coupon be used on a sale. */

const limits = ['66', '69', '77', '78', '79']
const frauds = ['80', '81', '82']

/** Of other codes people are told nothing. */
export const explainedBlocks = new Set([...limits, ...frauds])

/** Stores do not say which limit this is. */
export const namelessLimits = {79: ''}

/** As analytics knows it. */
export const blockKind = (code: string) => (frauds.includes(code) ? 'FRAUDE' : 'LIMITE')
