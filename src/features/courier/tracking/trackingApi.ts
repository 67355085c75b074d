import type {Json} from '../../../network/http'
import {anything, readableList, record} from '../../../values/records'
import {askCourier, isUnanswered, type CourierResult} from '../courierApi'
import {readShipment, type TrackedShipment} from './trackedShipment'

const readOrders = record({ordenes: readableList(readShipment)})

export const fetchTrackingOrders = ({showLoader = true} = {}): Promise<CourierResult<TrackedShipment[]>> =>
  askCourier('tracking_obtenerordenes_get', {}, (data, at) => readOrders(data, at).ordenes, {showLoader})

export const fetchTrackingOrder = (nroOs: string, {showLoader = true} = {}): Promise<CourierResult<TrackedShipment>> =>
  askCourier(
    'tracking_obtenerorden_get',
    {nroOs},
    (data, at) => {
      const [order] = readOrders(data, at).ordenes
      if (!order) throw new Error('no order')
      return order
    },
    {showLoader},
  )

/** What the person decides about a shipment. */
export type TrackingChanges = Partial<
  Pick<TrackedShipment, 'alias' | 'isFavorite' | 'visible' | 'wantMail' | 'wantPush' | 'wantSms'>
>

const buildTrackingBody = ({orderId, alias, wantSms, wantMail, wantPush}: TrackedShipment) => ({
  nroOs: orderId,
  alias,
  notificaciones: {sms: wantSms, email: wantMail, push: wantPush},
})

type Options = {showLoader?: boolean}

/** Gives the shipment as it is from then on. After a lost answer it tells itself whether the change was saved. */
async function save(
  operation: string,
  body: Json,
  shipment: TrackedShipment,
  changes: TrackingChanges,
  options?: Options,
): Promise<{data?: TrackedShipment}> {
  const {error} = await askCourier(operation, body, anything, options)
  const changed = {data: {...shipment, ...changes}}
  if (!error) return changed
  const {data: now} = isUnanswered(error) ? await fetchTrackingOrder(shipment.orderId, options) : {}
  const keys = Object.keys(changes) as (keyof TrackingChanges)[]
  return now && keys.every(key => now[key] === changes[key]) ? changed : {}
}

/** Puts a shipment among those that the person follows. */
export const registerTrackingOrder = (shipment: TrackedShipment, changes: TrackingChanges) =>
  save('tracking_inscribirorden_post', buildTrackingBody({...shipment, ...changes}), shipment, {
    ...changes,
    visible: true,
  })

export function updateTrackingOrder(shipment: TrackedShipment, changes: TrackingChanges, options?: Options) {
  const changed = {...shipment, ...changes}
  const body = {
    ...buildTrackingBody(changed),
    visible: changed.visible ? '1' : '0',
    favorito: changed.isFavorite ? '1' : '0',
  }
  return save('tracking_actualizarorden_put', body, shipment, changes, options)
}
