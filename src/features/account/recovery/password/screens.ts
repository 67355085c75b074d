export {NewPasswordScreen} from './NewPasswordScreen'
export {PasswordRecoveryMailScreen} from './PasswordRecoveryMailScreen'
export {PasswordRecoveryRutScreen} from './PasswordRecoveryRutScreen'
export {PasswordRecoverySmsScreen} from './PasswordRecoverySmsScreen'
