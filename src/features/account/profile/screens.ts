export {EmailValidatedPage} from './EmailValidatedPage'
export {ProfilePage} from './ProfilePage'
export {ValidateEmailPage} from './ValidateEmailPage'
export * from '../deletion/screens'
