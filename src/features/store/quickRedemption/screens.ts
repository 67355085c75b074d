export {LocationPermissionScreen} from './LocationPermissionScreen'
export {openCampaignLink} from './openCampaignLink'
export {PayAtTillScreen} from './PayAtTillScreen'
export {startQuickRedemption} from './startQuickRedemption'
