export {ContactDataReviewScreen} from './ContactDataReviewScreen'
export {ContactDataUpdatedScreen} from './ContactDataUpdatedScreen'
export {ContactDataUpdateScreen} from './ContactDataUpdateScreen'
