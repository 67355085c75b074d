/* The codes with which the loyalty programme blocks all coupons of a sale. */

const limits = ['66', '69', '77', '78', '79']
const frauds = ['80', '81', '82']

/** Codes that the checkout explains to the user. */
export const explainedBlocks = new Set([...limits, ...frauds])

/** Stores show this limit without its name. */
export const namelessLimits = {79: ''}

/** Returns the name of the block in analytics. */
export const blockKind = (code: string) => (frauds.includes(code) ? 'FRAUDE' : 'LIMITE')
