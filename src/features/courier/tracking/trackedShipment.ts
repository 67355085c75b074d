import {kitStepBlue, markAmber, markGreen} from '@/design/palette'
import {OrderStateSubStateEnum, OrderStateTypeEnum} from '@/values/enumerations'
import {
  UnreadableRecord,
  flag,
  nonEmptyText,
  optional,
  orUnreadable,
  record,
  strictList,
  text,
  textOrEmpty,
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

/** The back end writes "1" for yes; an empty text means "0". */
const mark = optional((value, at) => value !== '' && flag(value, at))

/** Only the first entry is shown, so the others may be unreadable. */
const latestFirst = optional(strictList(optional(text)))

const readRecord = record({
  alias: optional(text),
  // All or none: if the latest step were missing, the one before would look like the latest.
  estados_base: orUnreadable(
    strictList(
      record({
        nombre: nonEmptyText,
        detail: textOrEmpty,
        exception: mark,
        tipo: oneOf(OrderStateTypeEnum),
        state: oneOf(OrderStateSubStateEnum),
      }),
    ),
    [],
  ),
  destino: optional(record({comuna: optional(text), region: optional(text)})),
  favorito: mark,
  fechas_macro_estados: latestFirst,
  macro_estados: latestFirst,
  notificaciones: optional(record({push: mark, sms: mark, email: mark})),
  nro_os: nonEmptyText,
  payment_type: optional(text),
  pin_locker: orUnreadable(text, ''),
  pin_locker_expiracion: orUnreadable(text, ''),
  mostrar_pago: mark,
  mostrar_comprobante: orUnreadable(flag, true),
  visible: mark,
})

/** A step of a shipment, from the sender to the receiver. */
export type ShipmentState = ReturnType<typeof toStates>[number]
export type TrackedShipment = ReturnType<typeof toShipment>

export const readShipment: Reader<TrackedShipment> = (value, at) => toShipment(readRecord(value, at))

function toShipment({destino, notificaciones, ...record}: Read<typeof readRecord>) {
  const states = toStates(record)
  return {
    orderId: record.nro_os,
    alias: record.alias,
    destination: [destino?.comuna, destino?.region].filter(Boolean).join(', '),
    paymentType: record.payment_type,
    states,
    /** `undefined` when the record has no steps. */
    delivered: states.length ? isDelivered(states) : undefined,
    lockerPIN: record.pin_locker,
    lockerPinExpiry: record.pin_locker_expiracion,
    showPayment: record.mostrar_pago,
    showVoucher: record.mostrar_comprobante,
    isFavorite: record.favorito,
    visible: record.visible,
    wantMail: notificaciones?.email,
    wantPush: notificaciones?.push,
    wantSms: notificaciones?.sms,
  }
}

type Steps = Pick<Read<typeof readRecord>, 'estados_base' | 'macro_estados' | 'fechas_macro_estados'>

const toStates = ({estados_base, macro_estados, fechas_macro_estados}: Steps) =>
  estados_base.map(({nombre, detail, exception, tipo, state}) => ({
    stateName: nombre,
    detail,
    exception,
    type: tipo,
    subState: state,
    // The app only shows the date of the latest step.
    date: nombre === macro_estados?.[0] ? (fechas_macro_estados?.[0] ?? '') : '',
  }))

const isReached = ({subState}: ShipmentState) => subState !== 'pending'

/** Returns whether the last step that was reached is completed. */
function isDelivered(states: ShipmentState[]) {
  const lastCompleted = states.findLast(({subState}) => subState === 'completed')
  return !!lastCompleted && lastCompleted.stateName === states.findLast(isReached)?.stateName
}

/** Returns the latest step that was reached. */
export const reachedState = ({states}: TrackedShipment) => states.findLast(isReached)

/** Returns all mandatory steps, and the optional ones that were reached. */
export const visibleStates = ({states}: TrackedShipment) =>
  states.filter(state => state.type === 'mandatory' || isReached(state))

export const awaitsPayment = ({delivered, paymentType}: TrackedShipment) => delivered === false && paymentType === 'EPP'

/** Returns the badge of the shipment's card. A step with a problem changes its colour, not its text. */
export function cardStatus(shipment: TrackedShipment) {
  const reached = reachedState(shipment)
  const mandatory = shipment.states.findLast(state => isReached(state) && state.type === 'mandatory')
  const color = reached?.exception ? markAmber : shipment.delivered ? markGreen : kitStepBlue
  return {text: (reached?.exception ? mandatory : reached)?.stateName ?? '', color}
}
