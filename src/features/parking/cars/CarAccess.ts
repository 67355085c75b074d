import {makeAutoObservable} from 'mobx'
import {poll, type Poll} from '@/network/poll'
import {perUser} from '@/session/perUser'
import type {PollingMode, VenueState} from '@/values/enumerations'
import {parkingHome} from '../ParkingHome'
import {fetchMallAccess, type MallAccess} from '../parkingApi'

export const isUnderWay = ({status}: MallAccess) => status === 'pending' || status === 'deleting'

/** Which malls let a car in. They need a while for each change, and answer one by one. */
class CarAccess {
  /** Of the car that was asked about last. */
  malls: MallAccess[] = []
  plate = ''
  /** Nobody could say for a while how far the malls are. */
  isLost = false
  private before: MallAccess[] = []
  private tracking: Poll | undefined = undefined

  constructor() {
    makeAutoObservable<this, 'tracking'>(this, {tracking: false}, {autoBind: true})
  }

  get isUnderWay(): boolean {
    return this.malls.some(isUnderWay)
  }

  ask(plate: string, change: PollingMode) {
    this.expectChange(plate)
    this.follow(plate, change)
  }

  /** Until the malls have answered nobody knows; what they still say of an earlier change counts no more. */
  expectChange(plate: string) {
    this.stop()
    this.plate = plate
    this.before = parkingHome().findCar(plate)?.access ?? []
    this.show(this.before.map(access => ({...access, status: 'pending'})))
  }

  follow(plate: string, change: PollingMode) {
    this.stop()
    this.isLost = false
    let failures = 0
    const tracking = poll(
      async () => {
        const malls = await fetchMallAccess(plate, change === 'delete')
        if (this.tracking !== tracking) return 'done'
        if (!malls) return ++failures > 3 ? this.loseTrack(change) : 'again'
        failures = 0
        this.show(malls)
        if (change !== 'delete')
          parkingHome().setAccess(
            plate,
            malls.filter(access => !isUnderWay(access)),
          )
        const isSettled = change === 'delete' ? malls.every(({status}) => status === 'ok') : !malls.some(isUnderWay)
        return isSettled ? 'done' : 'again'
      },
      {
        every: 5000,
        isSteady: true,
        within: 60_000,
        onLimit: () => (failures ? this.loseTrack(change) : this.giveUp(change === 'delete' ? 'invalid' : 'off')),
      },
    )
    this.tracking = tracking
  }

  /** Whoever shows a car after that asks anew. */
  dispose() {
    this.stop()
    this.plate = ''
  }

  private stop() {
    this.tracking?.stop()
    this.tracking = undefined
  }

  private giveUp(status: VenueState) {
    this.show(this.malls.map(access => (isUnderWay(access) ? {...access, status} : access)))
  }

  /** A car that was to go may well be gone; any other change is shown as it was before. */
  private loseTrack(change: PollingMode) {
    this.isLost = true
    if (change !== 'delete') {
      const earlier = (access: MallAccess) => this.before.find(({key}) => key === access.key) ?? access
      this.show(this.malls.map(access => (isUnderWay(access) ? earlier(access) : access)))
      this.giveUp('off')
    }
    return 'done' as const
  }

  private show(malls: MallAccess[]) {
    this.malls = malls
  }
}

export const carAccess = perUser(() => new CarAccess())
