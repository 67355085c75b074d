import {isOpen, openRoute, replaceRoute} from '@/design/navigation'

/** Opens the page about paying at the till. Without a title it says that the store is unknown. */
export function openPayAtTill(title = 'Ubicación desconocida'): void {
  const open = isOpen('/tindra/canje-rapido/ubicacion') ? replaceRoute : openRoute
  open('/tindra/canje-rapido/caja', {title})
}
