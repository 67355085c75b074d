import {userDataState} from '@/session/appState'

/** Returns the user's share for compensating the CO2 of a refuelling, and its kilograms; 0 without the programme. */
export function estimateCarbonFootprint(productCode: string, litres: number): {pesos: number; kilograms: number} {
  const {usuario, configuracion} = userDataState.current
  const fuel = configuracion.conversionHuellaCarbono.find(({idProducto}) => idProducto === productCode)
  const takesPart = usuario.compensaHuellaCarbono === 1 || fuel?.acreditacionAutomatica === 1
  if (!fuel || !takesPart) return {pesos: 0, kilograms: 0}
  return {pesos: Math.round(fuel.cliente * litres), kilograms: Number((fuel.kgxLtr * litres).toFixed(2))}
}
