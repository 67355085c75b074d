export {PasswordScreen} from './PasswordScreen'
export {PhoneNumberScreen} from './PhoneNumberScreen'
export {SignInCodeScreen} from './SignInCodeScreen'
