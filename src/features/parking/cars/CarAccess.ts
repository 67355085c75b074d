import {makeAutoObservable} from 'mobx'
import {poll, type Poll} from '@/network/poll'
import {perUser} from '@/session/perUser'
import type {PollingMode, VenueState} from '@/values/enumerations'
import {parkingHome} from '../ParkingHome'
import {fetchMallAccess, type MallAccess} from '../parkingApi'

export const isUnderWay = ({status}: MallAccess) => status === 'pending' || status === 'deleting'

/** The malls' permissions for one car. Each mall takes a while to apply a change, so its state is polled. */
class CarAccess {
  /** Permissions of the car that was requested last. */
  malls: MallAccess[] = []
  plate = ''
  /** Polling has failed several times in a row: the shown states may be outdated. */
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

  /** Shows all malls as pending and ignores responses about an earlier change. */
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
        if (change === 'delete') {
          if (malls.some(({status}) => status !== 'ok')) return 'again'
          // Parking's home opens next, and its own response may be late.
          parkingHome().removeCar(plate)
          return 'done'
        }
        parkingHome().setAccess(
          plate,
          malls.filter(access => !isUnderWay(access)),
        )
        return malls.some(isUnderWay) ? 'again' : 'done'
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

  /** Stops polling, and makes the next page of a car request its malls again. */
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

  /** Shows the states before the change again. Not after a deletion, because the car may be gone by now. */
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
