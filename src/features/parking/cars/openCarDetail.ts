import {openParkingScreen} from '../start/openParkingScreen'
import type {Car} from '../start/parkingApi'
import {parkingHome} from '../start/ParkingHome'
import {carAccess} from './CarAccess'

export function openCarDetail({id}: Car) {
  parkingHome().selectCar(id)
  openParkingScreen('car')
  carAccess().expectChange(id)
  carAccess().follow(id, 'edit')
}
