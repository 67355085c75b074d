export {LocationPermissionScreen} from './LocationPermissionScreen'
export {PayAtTillScreen} from './PayAtTillScreen'
export {startQuickRedemption} from './startQuickRedemption'
