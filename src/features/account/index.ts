import {phoneSignIn} from './signIn/PhoneSignInController'

export {signOut} from './signOut'

export const openPhoneSignIn = () => phoneSignIn().startPhoneSignIn()
