export {DeviceAdministratorScreen} from './DeviceAdministratorScreen'
export {openDeviceAdministrator} from './LinkedDevicesState'
export {readLoginCode} from './loginCode'
export {handleQrLoginLink} from './qrSignIn'
