export {
  BagInstructionsScreen,
  PackageInstructionsScreen,
  ShipmentKindChoiceScreen,
  TotemInstructionsScreen,
} from './instructions'
export {enterByCode} from './scanning'
