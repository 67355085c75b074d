import {openParkingScreen} from '../openParkingScreen'
import type {Car} from '../parkingApi'
import {parkingHome} from '../ParkingHome'
import {carAccess} from './CarAccess'

export function openCarDetail({id}: Car) {
  parkingHome().selectCar(id)
  openParkingScreen('car')
  askMalls(id)
}

/** Time and price run on while nobody looks, and malls decide. */
export function refreshCarDetail() {
  const {account, selectedCar} = parkingHome()
  void account.load()
  if (selectedCar) askMalls(selectedCar.id)
}

function askMalls(plate: string) {
  carAccess().expectChange(plate)
  carAccess().follow(plate, 'edit')
}
