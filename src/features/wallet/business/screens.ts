export {openAccountSwitchSheet} from './AccountSwitchSheet'
export {BusinessHomeScreen} from './BusinessHomeScreen'
export {BusinessDataIntroScreen, BusinessIntroScreen, BusinessPinScreen, BusinessTermsScreen} from './introScreens'
export {BusinessAddressScreen, BusinessDataScreen, BusinessTaxScreen, RepresentativeScreen} from './formScreens'
