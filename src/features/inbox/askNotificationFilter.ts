import {showWheelPicker} from '@/design/fields/WheelPicker'
import {firebaseGenericTag} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {notificationFilters, type NotificationFilter} from './notifications'

/** Which notifications to show. The wheel begins at the first choice, whatever is shown now. */
export async function askNotificationFilter(): Promise<NotificationFilter | undefined> {
  const chosen = await showWheelPicker({
    label: 'Filtrar',
    data: notificationFilters.map(({label}) => ({value: label})),
    height: 250,
    itemExtent: 50,
    cancelText: '',
    onTurn: (_, row) =>
      firebaseGenericTag('centroNotificacion_filtro', {
        id_equipo: getDeviceId(),
        filtro_seleccionado: notificationFilters[row]?.label,
      }),
  })
  return chosen && notificationFilters[chosen[0] ?? 0]?.value
}
