import {kitStepBlue} from '@/design/palette'
import {OrderStateSubStateEnum, OrderStateTypeEnum} from '@/values/enumerations'
import {
  UnreadableRecord,
  flag,
  or,
  orUnreadable,
  looseRecord as record,
  text,
  wholeList,
  words,
  type Read,
  type Reader,
} from '@/values/records'

const oneOf =
  <Name extends string>(names: readonly Name[]): Reader<Name> =>
  (value, at) => {
    const name = names.find(candidate => candidate === value)
    if (!name) throw new UnreadableRecord(`${at}: one of ${names.join(', ')} expected`)
    return name
  }

const readRecord = record({
  alias: words,
  estados_base: wholeList(
    record({
      nombre: text,
      detail: words,
      exception: orUnreadable(flag, false),
      tipo: oneOf(OrderStateTypeEnum),
      state: oneOf(OrderStateSubStateEnum),
    }),
  ),
  destino: record({comuna: words, region: words}),
  favorito: orUnreadable(flag, false),
  fechas_macro_estados: wholeList(text),
  macro_estados: wholeList(text),
  notificaciones: record({push: or(flag, false), sms: or(flag, false), email: or(flag, false)}),
  nro_os: text,
  payment_type: words,
  pin_locker: words,
  pin_locker_expiracion: words,
  proveedor: words,
  tipo_envio: words,
  mostrar_pago: orUnreadable(flag, false),
  mostrar_comprobante: orUnreadable(flag, true),
  visible: orUnreadable(flag, true),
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
    showPayment: record.mostrar_pago,
    showVoucher: record.mostrar_comprobante,
    isFavorite: record.favorito,
    visible: record.visible,
    wantMail: record.notificaciones.email,
    wantPush: record.notificaciones.push,
    wantSms: record.notificaciones.sms,
  }
}

const toStates = ({estados_base, macro_estados, fechas_macro_estados}: Read<typeof readRecord>) =>
  estados_base.map(({nombre, detail, exception, tipo, state}) => ({
    stateName: nombre,
    detail,
    exception,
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
