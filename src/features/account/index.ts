import {phoneSignIn} from './signIn/PhoneSignInController'

export {signOut} from './signOut'

export const openPhoneSignIn = () => phoneSignIn().startPhoneSignIn()

const devices = () => import('./devices/screens')

export const openDeviceAdministrator = async () => (await devices()).openDeviceAdministrator()

/** Signs a browser in: `qr` is what its code or its link carries. */
export const handleQrLoginLink = async (link: {qr?: string}) => (await devices()).handleQrLoginLink(link)
