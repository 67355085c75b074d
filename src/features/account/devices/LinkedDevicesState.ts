import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {Failed, Loadable} from '@/design/loading/Loadable'
import {openRoute} from '@/design/navigation'
import {makeChange, tellFailure} from '@/network/change'
import {perUser} from '@/session/perUser'
import type {LinkType} from '@/values/enumerations'
import {lacks} from '@/values/records'
import {logDevicesView, logSideMenuClick} from './devicesEvents'
import {confirmQrSession, fetchLinkedAccess, revokeLinkedAccess, type LinkedAccess} from './devicesApi'

/** Shown when the back end gives no reason. */
export const failureText = '😕 Lo sentimos, ha ocurrido un error, por favor revisa tu conexión'

/** Browsers and services that are signed in to the account. */
export class LinkedDevicesState {
  readonly access = new Loadable(async () => {
    const answer = await fetchLinkedAccess()
    return answer.kind === 'answer' ? answer.data : new Failed(answer)
  })

  /** Signs in the browser that shows this code. A session that was not there before the request proves the sign-in. */
  link(qr: string) {
    return makeChange(() => confirmQrSession(qr), {
      look: this.access.latest,
      shows: (now, before) =>
        before && now.sesiones.some(({id}) => lacks(before.sesiones, session => session.id === id)),
    })
  }

  revoke(kind: LinkType, id: string) {
    const isGone = (now: LinkedAccess) => lacks<{id: string}>(now[listOf[kind]], access => access.id === id)
    return makeChange(() => revokeLinkedAccess(kind, id), {
      before: this.access.value,
      look: this.access.latest,
      shows: isGone,
    })
  }
}

const listOf = {session: 'sesiones', connection: 'conexiones'} as const

export const linkedDevices = perUser(() => new LinkedDevicesState())

/** Loads the linked devices, and then opens their page. */
export async function openDeviceAdministrator(): Promise<void> {
  logSideMenuClick()
  const {access} = linkedDevices()
  const fetched = await fetchOnPage(access.load, 'Administrador de dispositivos')
  if (!fetched) return
  if (!fetched.answer) return access.reason && tellFailure(access.reason, {message: failureText})
  openRoute('/dispositivos')
  logDevicesView()
}
