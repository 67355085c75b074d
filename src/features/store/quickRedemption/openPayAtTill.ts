import {isOpen, openRoute, replaceRoute} from '@/design/navigation'

/** Also where no store is known: the person can still pay at the till that stands before them. */
export function openPayAtTill(title = 'Ubicación desconocida'): void {
  const open = isOpen('/tindra/canje-rapido/ubicacion') ? replaceRoute : openRoute
  open('/tindra/canje-rapido/caja', {title})
}
