/*
 * Gives the Spanish label of each transfer status, for badges and analytics.
 */
import type {RemittanceStatus} from '@/values/enumerations'

export const transferStatusText: Record<RemittanceStatus, string> = {
  inProgress: 'En Proceso',
  onTheWay: 'En Camino',
  cancelled: 'Anulada',
  successful: 'Exitosa',
}
