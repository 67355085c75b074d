export {CouponDetailScreen} from './CouponDetailScreen'
export {MyCouponsScreen} from './MyCouponsScreen'
