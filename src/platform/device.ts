import {log} from './log'
import {readPhone} from './phone/phone'

export type DeviceData = {
  idEquipo: string
  pushToken: string
  versionAplicacion: string
  dataEquipo_SO: string
  dataEquipo_SOVersion: string
  dataEquipo_marca: string
  dataEquipo_modelo: string
  dataEquipo_isPhysical: boolean
  idCliente: string
}

export const unknownDevice = 'No tiene id equipo'

export const DeviceBloc = {
  deviceData: undefined as DeviceData | undefined,
  pushToken: 'no_push_notification_token',

  async retrieveDeviceInfo() {
    try {
      const phone = await readPhone()
      DeviceBloc.deviceData = {
        idEquipo: phone.id,
        pushToken: DeviceBloc.pushToken,
        versionAplicacion: phone.appVersion,
        dataEquipo_SO: phone.system,
        dataEquipo_SOVersion: phone.systemVersion,
        dataEquipo_marca: phone.brand,
        dataEquipo_modelo: phone.model,
        dataEquipo_isPhysical: phone.isPhysical,
        idCliente: 'ZavUduzared',
      }
      log.debug(`[DeviceBloc][retrieveDeviceInfo] DEVICE_ID-> ${phone.id}`)
    } catch (error) {
      log.debug('[DeviceBloc][retrieveDeviceInfo] error-> ', error)
    }
  },
}

export function getDeviceId(): string {
  return DeviceBloc.deviceData?.idEquipo ?? unknownDevice
}

/** Returns the device data as registration sends it: text only. */
export function deviceMap(device: DeviceData) {
  return {...device, dataEquipo_isPhysical: device.dataEquipo_isPhysical ? 'T' : 'F'}
}
