export {DeviceAdministratorScreen} from './DeviceAdministratorScreen'
export {openDeviceAdministrator} from './LinkedDevicesState'
export {handleQrLoginLink} from './qrSignIn'
