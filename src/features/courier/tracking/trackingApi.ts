import type {ApiOutcome} from '../../../values/outcome'
import {anything, readableList, record} from '../../../values/records'
import {askCourier} from '../courierApi'
import {readShipment, type TrackedShipment} from './trackedShipment'

const readOrders = record({ordenes: readableList(readShipment)})

export const fetchTrackingOrders = ({showLoader = true} = {}): Promise<ApiOutcome<TrackedShipment[]>> =>
  askCourier('tracking_obtenerordenes_get', {}, (data, at) => readOrders(data, at).ordenes, {showLoader})

export const fetchTrackingOrder = (nroOs: string, {showLoader = true} = {}): Promise<ApiOutcome<TrackedShipment>> =>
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

/** Puts a shipment among those that the person follows. Gives it as it is from then on. */
export async function registerTrackingOrder(shipment: TrackedShipment, changes: TrackingChanges) {
  const changed = {...shipment, ...changes, visible: true}
  const {error} = await askCourier('tracking_inscribirorden_post', buildTrackingBody(changed), anything)
  return error ? {error} : {data: changed}
}

export async function updateTrackingOrder(
  shipment: TrackedShipment,
  changes: TrackingChanges,
  {showLoader = true} = {},
) {
  const changed = {...shipment, ...changes}
  const body = {
    ...buildTrackingBody(changed),
    visible: changed.visible ? '1' : '0',
    favorito: changed.isFavorite ? '1' : '0',
  }
  const {error} = await askCourier('tracking_actualizarorden_put', body, anything, {showLoader})
  return error ? {error} : {data: changed}
}
