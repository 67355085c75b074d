import {userDataState} from '@/session/appState'
import {bottlesPerKilogram} from './equivalences'

/** Pesos and kilograms of CO2e per litre. */
const fuels: Record<string, {productId: string; price: number; emissions: number}> = {
  'Gasolina 93': {productId: '4', price: 1350, emissions: 2.76},
  'Gasolina 95': {productId: '5', price: 1380, emissions: 2.76},
  'Gasolina 97': {productId: '6', price: 1410, emissions: 2.76},
  Diésel: {productId: '1', price: 1080, emissions: 3.15},
}

export const fuelNames = Object.keys(fuels)

function litresFor(fuel: string, pesos: number): number {
  const price = fuels[fuel]?.price
  return price ? pesos / price : 0
}

/** Returns the pesos that the user pays to compensate one litre. */
function fuelClientValue(productId: string): number {
  const {conversionHuellaCarbono} = userDataState.current.configuracion
  return conversionHuellaCarbono.find(({idProducto}) => idProducto === productId)?.cliente ?? 0
}

export const clientShareFor = (fuel: string, pesos: number) =>
  litresFor(fuel, pesos) * fuelClientValue(fuels[fuel]?.productId ?? '')

export const co2eFor = (fuel: string, pesos: number) => litresFor(fuel, pesos) * (fuels[fuel]?.emissions ?? 0)

/** The worked example: 30.000 pesos buy 22,2 litres. */
export const example = {
  pesos: 30000,
  get clientShare() {
    return Math.round(fuelClientValue('4') * 22.2)
  },
  get totalPaid() {
    return Math.round(fuelClientValue('4') * 22.2 + example.pesos)
  },
}

/** Returns this year's compensation as a number of recycled plastic bottles. */
export const bottlesCompensated = () => Math.round(userDataState.current.huellaCarbonoAnoActual * bottlesPerKilogram)
