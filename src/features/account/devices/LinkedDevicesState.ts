import {makeAutoObservable, runInAction} from 'mobx'
import {fetchOnPage} from '@/design/loading/fetchOnPage'
import {openRoute} from '@/design/navigation'
import {isKnownEnd, makeChange, tellFailure} from '@/network/change'
import {resultOf} from '@/network/operation'
import {perUser} from '@/session/perUser'
import type {LinkType} from '@/values/enumerations'
import {logDevicesView, logSideMenuClick} from './devicesEvents'
import {confirmQrSession, fetchLinkedAccess, revokeLinkedAccess, type LinkedAccess} from './devicesApi'

/** Said where the back end gives no reason. */
export const failureText = '😕 Lo sentimos, ha ocurrido un error, por favor revisa tu conexión'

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

  async load() {
    const answer = await fetchLinkedAccess()
    if (answer.kind === 'answer') runInAction(() => (this.latest = answer.data))
    return answer
  }

  look = async () => resultOf(await this.load())

  /** Signs the browser with this code in. Should its answer be lost, what was not there `before` tells that it was done. */
  link(qr: string, before: Promise<LinkedAccess | undefined>) {
    return makeChange(() => confirmQrSession(qr), {
      look: async () => {
        const [known, now] = [await before, await this.look()]
        return known && now && {known, now}
      },
      shows: ({known, now}) => now.sesiones.some(({id}) => known.sesiones.every(session => session.id !== id)),
    })
  }

  async revoke(kind: LinkType, id: string) {
    const isGone = (now: LinkedAccess) => now[listOf[kind]].every(access => access.id !== id)
    const answer = await makeChange(() => revokeLinkedAccess(kind, id), {look: this.look, shows: isGone})
    if (answer.kind !== 'refused' || isKnownEnd(answer)) return answer
    // What has been taken away elsewhere is refused, and is as the person wishes.
    const now = await this.look()
    return now && isGone(now) ? ({kind: 'answer', data: true} as const) : answer
  }
}

const listOf = {session: 'sesiones', connection: 'conexiones'} as const

export const linkedDevices = perUser(() => new LinkedDevicesState())

/** Opens only with something to show. */
export async function openDeviceAdministrator(): Promise<void> {
  logSideMenuClick()
  const fetched = await fetchOnPage(linkedDevices().load)
  if (!fetched) return
  const {answer} = fetched
  if (answer.kind !== 'answer') return tellFailure(answer, {message: failureText})
  openRoute('/dispositivos')
  logDevicesView()
}
