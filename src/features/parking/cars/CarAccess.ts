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
  /** As it was before a change that nobody hears of. */
  private before: MallAccess[] = []
  private tracking: Poll | undefined = undefined

  constructor() {
    makeAutoObservable(this, {}, {autoBind: true})
  }

  get isUnderWay(): boolean {
    return this.malls.some(isUnderWay)
  }

  /** Until the malls have answered nobody knows. */
  expectChange(plate: string) {
    this.before = parkingHome().user?.cars.find(({id}) => id === plate)?.access ?? []
    this.show(this.before.map(access => ({...access, status: 'pending'})))
  }

  follow(plate: string, change: Change) {
    this.dispose()
    let failures = 0
    this.tracking = poll(
      async () => {
        const malls = await fetchMallAccess(plate, change === 'delete')
        if (!malls && ++failures <= 3) return 'again'
        if (!malls) return this.giveUp(change)
        failures = 0
        this.show(malls)
        const isSettled = change === 'delete' ? malls.every(({status}) => status === 'ok') : !malls.some(isUnderWay)
        return isSettled ? 'done' : 'again'
      },
      {
        every: 5000,
        isSteady: true,
        within: 60_000,
        onLimit: () => this.giveUp(change),
      },
    )
  }

  dispose() {
    this.tracking?.stop()
  }

  /** Nobody is to wait for ever. */
  private giveUp(change: Change) {
    const lastOf = ({key}: MallAccess): MallStatus => {
      const earlier = this.before.find(access => access.key === key)
      return earlier && !isUnderWay(earlier) ? earlier.status : 'off'
    }
    this.show(
      this.malls.map(access =>
        isUnderWay(access) ? {...access, status: change === 'delete' ? 'invalid' : lastOf(access)} : access,
      ),
    )
    return 'done' as const
  }

  private show(malls: MallAccess[]) {
    this.malls = malls
  }
}

export const carAccess = perUser(() => new CarAccess())
