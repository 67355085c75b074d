export {AdmissionResultScreen} from './AdmissionResultScreen'
export {AttendantScreen} from './AttendantScreen'
export {SelfAdmissionCartScreen} from './SelfAdmissionCartScreen'
