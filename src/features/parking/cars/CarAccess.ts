import {makeAutoObservable} from 'mobx'
import {poll, type Poll} from '../../../network/poll'
import {perUser} from '../../../session/perUser'
import {parkingHome} from '../start/ParkingHome'
import {fetchMallAccess, type MallAccess, type MallStatus} from '../start/parkingApi'

type Change = 'register' | 'edit' | 'delete'

const isUnderWay = ({status}: MallAccess) => status === 'pending' || status === 'deleting'

/** Which malls let a car in. They need a while for each change, and answer one by one. */
class CarAccess {
  malls: MallAccess[] = []
  private tracking: Poll | undefined = undefined

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get isUnderWay(): boolean {
    return this.malls.some(isUnderWay)
  }

  /** Until the malls have answered nobody knows. */
  expectChange(plate: string) {
    const known = parkingHome().user?.cars.find(({id}) => id === plate)?.access ?? []
    this.show(known.map(access => ({...access, status: 'pending'})))
  }

  follow(plate: string, change: Change) {
    this.dispose()
    let failures = 0
    let isKnown = false
    this.tracking = poll(
      async () => {
        const malls = await fetchMallAccess(plate, change === 'delete')
        isKnown = !!malls
        if (!malls) return ++failures > 3 ? 'done' : 'again'
        failures = 0
        this.show(malls)
        const isSettled = change === 'delete' ? malls.every(({status}) => status === 'ok') : !malls.some(isUnderWay)
        return isSettled ? 'done' : 'again'
      },
      {
        every: 5000,
        isSteady: true,
        within: 60_000,
        onLimit: () => isKnown && this.giveUp(change === 'delete' ? 'invalid' : 'off'),
      },
    )
  }

  dispose() {
    this.tracking?.stop()
  }

  private giveUp(status: MallStatus) {
    this.show(this.malls.map(access => (isUnderWay(access) ? {...access, status} : access)))
  }

  private show(malls: MallAccess[]) {
    this.malls = malls
  }
}

export const carAccess = perUser(() => new CarAccess())
