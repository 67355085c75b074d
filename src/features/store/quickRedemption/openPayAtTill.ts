import {isOpen, openRoute, replaceRoute} from '@/design/navigation'

/** Also used when the store is unknown: the user can still pay at the till. */
export function openPayAtTill(title = 'Ubicación desconocida'): void {
  const open = isOpen('/tindra/canje-rapido/ubicacion') ? replaceRoute : openRoute
  open('/tindra/canje-rapido/caja', {title})
}
