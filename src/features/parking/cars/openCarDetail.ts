import {openParkingScreen} from '../openParkingScreen'
import type {Car} from '../parkingApi'
import {parkingHome} from '../ParkingHome'
import {carAccess} from './CarAccess'

export function openCarDetail({id}: Car) {
  carAccess().ask(id, 'edit')
  openParkingScreen('car', {plate: id})
}

/** Refreshes the stay's time and price, and the malls' permissions. */
export function refreshCarDetail(plate: string) {
  const {account, findCar} = parkingHome()
  void account.load()
  if (findCar(plate)) carAccess().ask(plate, 'edit')
}
