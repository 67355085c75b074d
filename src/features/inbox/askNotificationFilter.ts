/*
 * Shows the filters in a wheel picker and translates between filter values and the row numbers the
 * picker works with.
 */
import {showWheelPicker} from '@/design/fields/WheelPicker'
import {firebaseGenericTag} from '@/platform/analytics'
import {getDeviceId} from '@/platform/device'
import {notificationFilters, type NotificationFilter} from './notifications'

/** Asks the user which notifications to show. */
export async function askNotificationFilter(shown: NotificationFilter): Promise<NotificationFilter | undefined> {
  const chosen = await showWheelPicker({
    label: 'Filtrar',
    data: notificationFilters.map(({label}) => ({value: label})),
    selecteds: [notificationFilters.findIndex(({value}) => value === shown)],
    height: 250,
    itemExtent: 50,
    cancelText: '',
    // Logs the row the wheel turns to, apart from the choice that is finally returned.
    onTurn: (_, row) =>
      firebaseGenericTag('centroNotificacion_filtro', {
        id_equipo: getDeviceId(),
        filtro_seleccionado: notificationFilters[row]?.label ?? '',
      }),
  })
  // Row 1, for example, becomes "seen". If the picker returns `undefined`, so does this function,
  // and the caller keeps its filter.
  return chosen && notificationFilters[chosen[0] ?? 0]?.value
}
