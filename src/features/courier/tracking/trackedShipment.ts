import {kitStepBlue} from '@/design/palette'
import {OrderStateSubStateEnum, OrderStateTypeEnum} from '@/values/enumerations'
import {flag, list, or, record, text, UnreadableRecord, wholeList, type Read, type Reader} from '@/values/records'

const oneOf =
  <Name extends string>(names: readonly Name[]): Reader<Name> =>
  (value, at) => {
    const name = names.find(candidate => candidate === value)
    if (!name) throw new UnreadableRecord(`${at}: one of ${names.join(', ')} expected`)
    return name
  }

const readRecord = record({
  alias: text,
  estados_base: wholeList(
    record({
      nombre: text,
      detail: text,
      exception: text,
      tipo: oneOf(OrderStateTypeEnum),
      state: oneOf(OrderStateSubStateEnum),
    }),
  ),
  destino: record({comuna: text, region: text}),
  favorito: text,
  fechas_macro_estados: list(String as Reader<string>),
  macro_estados: list(text),
  notificaciones: record({push: flag, sms: flag, email: flag}),
  nro_os: text,
  payment_type: text,
  pin_locker: or(text, ''),
  pin_locker_expiracion: or(text, ''),
  proveedor: text,
  tipo_envio: text,
  mostrar_pago: or(text, ''),
  mostrar_comprobante: or(text, ''),
  visible: text,
})

/** A step of a shipment's way. */
export type ShipmentState = ReturnType<typeof toStates>[number]
export type TrackedShipment = ReturnType<typeof toShipment>

export const readShipment: Reader<TrackedShipment> = (value, at) => toShipment(readRecord(value, at))

function toShipment(record: Read<typeof readRecord>) {
  const states = toStates(record)
  return {
    orderId: record.nro_os,
    alias: record.alias,
    sender: record.proveedor,
    type: record.tipo_envio,
    destination: `${record.destino.comuna}, ${record.destino.region}`,
    paymentType: record.payment_type,
    states,
    delivered: isDelivered(states),
    lockerPIN: record.pin_locker,
    lockerPinExpiry: record.pin_locker_expiracion,
    showPayment: record.mostrar_pago === '1',
    showVoucher: record.mostrar_comprobante !== '0',
    isFavorite: record.favorito === '1',
    visible: record.visible === '1',
    wantMail: record.notificaciones.email,
    wantPush: record.notificaciones.push,
    wantSms: record.notificaciones.sms,
  }
}

const toStates = ({estados_base, macro_estados, fechas_macro_estados}: Read<typeof readRecord>) =>
  estados_base.map(({nombre, detail, exception, tipo, state}) => ({
    stateName: nombre,
    detail,
    exception: exception === '1',
    type: tipo,
    subState: state,
    // Only the latest one is dated.
    date: nombre === macro_estados[0] ? (fechas_macro_estados[0] ?? '') : '',
  }))

const isReached = ({subState}: ShipmentState) => subState !== 'pending'

/** Nothing is under way any more. */
function isDelivered(states: ShipmentState[]) {
  const lastCompleted = states.findLast(({subState}) => subState === 'completed')
  return !!lastCompleted && lastCompleted.stateName === states.findLast(isReached)?.stateName
}

/** Where the shipment has got to. */
export const reachedState = ({states}: TrackedShipment) => states.findLast(isReached)

/** A state that not every shipment goes through is shown once it has come. */
export const visibleStates = ({states}: TrackedShipment) =>
  states.filter(state => state.type === 'mandatory' || isReached(state))

export const awaitsPayment = ({delivered, paymentType}: TrackedShipment) => !delivered && paymentType === 'EPP'

/** What stands on its card: trouble is told by its colour, not by its name. */
export function cardStatus(shipment: TrackedShipment) {
  const reached = reachedState(shipment)
  const mandatory = shipment.states.findLast(state => isReached(state) && state.type === 'mandatory')
  const color = reached?.exception ? '#F8B731' : shipment.delivered ? '#15CC96' : kitStepBlue
  return {text: (reached?.exception ? mandatory : reached)?.stateName ?? '', color}
}
