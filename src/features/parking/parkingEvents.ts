/*
 * Logs a tap on parking's home under the control's name.
 */
import {AmplitudService} from '@/platform/analytics'

export const logHomeTap = (control: string) =>
  AmplitudService.logEvent('seleccionSubHomeParking', {nombre_cta: control})
