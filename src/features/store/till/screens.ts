export {TillPaymentProgressScreen} from './TillPaymentProgressScreen'
export {TillProductListScreen} from './TillProductListScreen'
export {TillPurchaseDetailScreen} from './TillPurchaseDetailScreen'
