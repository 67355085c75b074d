/** Names of the limits, by the `couponState` of a pre-authorisation. */
export const couponLimits: Record<string, string | undefined> = {
  66: 'monto por transacción',
  69: 'transacciones diarias',
  77: 'monto mensual',
  78: 'monto diario',
  79: 'transacciones mensuales',
}

/** Leaves out the name of the limit if `limit` is empty. */
export const couponLimitText = (limit: string) =>
  `Lo sentimos, ahora no puedes usar tu cupón.${limit && `\nLlegaste al límite de ${limit}.`}`
