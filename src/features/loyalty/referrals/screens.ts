export {CodeEntryScreen} from './CodeEntryScreen'
export {CouponReadyScreen} from './CouponReadyScreen'
export {ShareAndWinScreen} from './ShareAndWinScreen'
