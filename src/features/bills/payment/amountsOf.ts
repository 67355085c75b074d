import type {ServiceFee} from '../billRecords'

/** Adds the service fee to a bill, and subtracts the discount on it. */
export function amountsOf(amount: number, {comision_base: base, comision_actual: actual}: ServiceFee) {
  const fee = Math.trunc((base / 1000) * amount)
  const discount = base === actual ? 0 : Math.trunc(((base - actual) / 1000) * amount)
  return {
    monto: amount + fee - discount,
    monto_sin_comision: amount,
    monto_comision: fee,
    monto_descuento_comision: discount,
  }
}
