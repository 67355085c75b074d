import {makeAutoObservable, runInAction} from 'mobx'
import {openRoute} from '../../../design/navigation'
import {perUser} from '../../../session/perUser'
import {logDevicesView, logSideMenuClick} from './devicesEvents'
import {fetchLinkedAccess, type LinkedAccess} from './devicesApi'

/** Where else the account is signed in. */
export class LinkedDevicesState {
  /** As last loaded; a later load that fails leaves it. */
  latest: LinkedAccess | undefined = undefined

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get isEmpty() {
    return !this.latest?.sesiones.length && !this.latest?.conexiones.length
  }

  async loadLinkedAccess(): Promise<boolean> {
    const {value} = await fetchLinkedAccess()
    if (value) runInAction(() => (this.latest = value))
    return !!value
  }
}

export const linkedDevices = perUser(() => new LinkedDevicesState())

/** Opens only with something to show: of a failed load the person knows already. */
export async function openDeviceAdministrator(): Promise<void> {
  logSideMenuClick()
  if (!(await linkedDevices().loadLinkedAccess())) return
  openRoute('/dispositivos')
  logDevicesView()
}
