export {PromotionDetailScreen} from './PromotionDetailScreen'
export {PromotionsListScreen} from './PromotionsListScreen'
export {RedeemHowToScreen} from './RedeemHowToScreen'
