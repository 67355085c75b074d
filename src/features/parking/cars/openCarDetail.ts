import {openParkingScreen} from '../openParkingScreen'
import type {Car} from '../parkingApi'
import {parkingHome} from '../ParkingHome'
import {carAccess} from './CarAccess'

export function openCarDetail({id}: Car) {
  parkingHome().selectCar(id)
  openParkingScreen('car')
  carAccess().expectChange(id)
  carAccess().follow(id, 'edit')
}
