export {CreatePasswordScreen} from './CreatePasswordScreen'
export {PersonalDataScreen} from './PersonalDataScreen'
export {RegistrationMailScreen} from './RegistrationMailScreen'
export {RegistrationRutScreen} from './RegistrationRutScreen'
