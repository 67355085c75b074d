import {list, record} from '@/values/records'
import {withoutRepetitions} from '@/values/repetitions'
import {askCourier} from '../courierApi'
import {readShipment, type TrackedShipment} from './trackedShipment'

const readOrders = record({ordenes: list(readShipment)})

export const fetchTrackingOrders = () =>
  askCourier('tracking_obtenerordenes_get', {}, (data, at) =>
    withoutRepetitions(readOrders(data, at).ordenes, ({orderId}) => orderId),
  )

export const fetchTrackingOrder = (nroOs: string) =>
  askCourier('tracking_obtenerorden_get', {nroOs}, (data, at) => {
    const [order] = readOrders(data, at).ordenes
    if (!order) throw new Error('no order')
    return order
  })

/** The back end requires all keys. Values may only be unknown when the shipment is being removed from the list. */
const bodyOf = ({orderId, alias = '', wantSms = false, wantMail = false, wantPush = false}: TrackedShipment) => ({
  nroOs: orderId,
  alias,
  notificaciones: {sms: wantSms, email: wantMail, push: wantPush},
})

/**
 * Adds a shipment to those that the user follows. Like `updateTrackingOrder`, it returns the shipment as it was sent.
 */
export const registerTrackingOrder = (shipment: TrackedShipment) =>
  askCourier('tracking_inscribirorden_post', bodyOf(shipment), () => shipment)

export const updateTrackingOrder = (shipment: TrackedShipment) =>
  askCourier(
    'tracking_actualizarorden_put',
    {...bodyOf(shipment), visible: shipment.visible === false ? '0' : '1', favorito: shipment.isFavorite ? '1' : '0'},
    () => shipment,
  )
