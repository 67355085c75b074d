export {AdmissionResultScreen} from './AdmissionResultScreen'
export {
  AttendantScreen,
  BagInstructionsScreen,
  PackageInstructionsScreen,
  ShipmentKindChoiceScreen,
  TotemInstructionsScreen,
} from './instructions'
export {enterByCode} from './scanning'
export {SelfAdmissionCartScreen} from './SelfAdmissionCartScreen'
