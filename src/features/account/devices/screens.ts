export {DeviceAdministratorScreen} from './DeviceAdministratorScreen'
export {openDeviceAdministrator} from './LinkedDevicesState'
export {handleLoginCode, handleQrLoginLink} from './qrSignIn'
