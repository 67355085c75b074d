/*
 * Turns a payment and what it bought into an entry at the front of the user's `purchases`, so the
 * newest comes first. A refuelling becomes a purchase with one fuel line and takes the same path
 * as other purchases.
 */
import type {Purchase} from '../payments/purchases'
import type {Payment} from './sales'
import type {Fuel} from './stations'

/** Kilograms of CO2 per litre. */
const emissions = 2.76

type Refuelling = Pick<Purchase, 'change'> & {place: string; fuel: Fuel; litres: number; pesos: number}

export type Line = Purchase['lines'][number]

/** Adds a refuelling to the user's history. */
export function recordFuelPurchase(payment: Payment, {place, fuel, litres, pesos, change}: Refuelling) {
  recordPurchase(payment, {
    place,
    change,
    lines: [{...fuelLine(fuel, litres), amount: pesos}],
  })
}

/**
 * Rounds to millilitres: 12.34567 litres become 12.346. The amount is not computed here;
 * `recordFuelPurchase` adds the pesos.
 */
export const fuelLine = ({id, name, price}: Fuel, litres: number) => ({
  code: String(id),
  name: name === 'Dsl' ? 'Diésel' : `Gasolina ${name}`,
  group: 'COMBUSTIBLE',
  unit: 'L',
  quantity: Math.round(litres * 1000) / 1000,
  price,
})

type Bought = Pick<Purchase, 'place' | 'lines' | 'change'>

export function recordPurchase(payment: Payment, bought: Bought) {
  const {user, saleId, company, origin, method, points, coupons, tip, carbon, at} = payment
  // Only the first fuel line counts: 10.5 litres give 28.98 kg. Without one, `carbon` stays
  // undefined, even if the payment has a carbon sum.
  const fuel = bought.lines.find(({group}) => group === 'COMBUSTIBLE')
  user.purchases.unshift({
    codigoTx: saleId,
    codigoEmpresa: company,
    tipoOrigen: origin,
    at,
    card: {name: method.descripcion_3, digits: method.descripcion_2},
    points,
    coupons,
    tip,
    carbon: fuel && {kg: Math.round(fuel.quantity * emissions * 100) / 100, paid: carbon},
    ...bought,
  })
}
