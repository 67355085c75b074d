/*
 * Picks the heading of the result page from the two lists, dealing with refusals before it adds up
 * the sizes of the admitted orders.
 */
import type {Routes} from '@/design/navigation'

export function admissionHeading({admitted, notAdmitted}: Routes['/nimbo/admision/resultado']): string {
  if (!admitted.length && notAdmitted.length === 1) return '¡Tuvimos problemas! tu OS no puede ser admitida'
  if (!admitted.length && notAdmitted.length) return '¡Tuvimos problemas! tus OS no pueden ser admitidas'
  // Two empty lists end here too, so success needs at least one admitted order.
  if (!admitted.length || notAdmitted.length) return 'Algunas de tus OS no fueron admitidas'
  const packages = admitted.reduce((sum, {shipmentSize}) => sum + shipmentSize, 0)
  return packages > 1
    ? `¡Listo! Deposita tus ${packages} paquetes en el buzón`
    : '¡Listo! Deposita tu paquete en el buzón'
}
