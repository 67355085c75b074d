import {
  flag,
  isoDate,
  list,
  map,
  optional,
  or,
  orUnreadable,
  record,
  rendered,
  strictList,
  text,
  textOrEmpty,
  whole,
  type AnyText,
  type Read,
  type Reader,
} from '@/values/records'

/*
 * An order, with the keys of the back end. Most keys are optional, so that its page also opens when some can't be read.
 */

const modifier = record({nombre: textOrEmpty, precio: optional(whole)})
const modifierLists = orUnreadable(
  list(record({nombre: textOrEmpty, modificadores: orUnreadable(list(modifier), [])})),
  [],
)

/** A line of the order as the checkout showed it. */
const shownItem = record({
  name: textOrEmpty,
  price: optional(whole),
  quantity: optional(whole),
  listasModificadores: modifierLists,
  modificadoresVariantes: orUnreadable(
    list(record({name: textOrEmpty, price: optional(whole), listasModificadores: modifierLists})),
    [],
  ),
})

const stepState: Reader<'done' | 'ongoing' | 'ahead'> = (value, at) =>
  ({OK: 'done' as const, EN_CURSO: 'ongoing' as const})[text(value, at)] ?? 'ahead'

const step = record({
  mensajeUsuario: textOrEmpty,
  estado: optional(stepState),
  /** 1 for the first step. */
  orden: whole,
  glosa: textOrEmpty,
})

/** A step that can't be read is `undefined` and not left out, because `isOver` needs the number of steps. */
type Steps = Record<string, Read<typeof step> | undefined>

const steps: Reader<Steps> = (value, at) =>
  Object.fromEntries(Object.entries(map(value, at)).map(([key, entry]) => [key, optional(step)(entry)]))

const payment = record({
  codigoEmpresa: optional(text),
  montoPago: optional(whole),
  descuentoTotal: optional(whole),
  tipoOrigen: optional(text),
})
const card = record({
  tipoTarjetaCredito: optional(text),
  codigoAutorizacion: optional(text),
  ultimos4Digitos: optional(text),
  ordenDePago: optional(text),
})
const place = record({
  codigoEmpresa: optional(text),
  ubicacionDireccion: textOrEmpty,
  ubicacionNombreApp: textOrEmpty,
  ubicacionComuna: textOrEmpty,
})
const sale = record({
  monto: optional(whole),
  fechaPos: optional(text),
  items: orUnreadable(list(record({categoriaId: optional(text)})), []),
})

export const readStoreOrder = record({
  pedidoId: text,
  /** The number that the user shows at the counter. */
  display_id: optional(text),
  tienePreparacion: optional(flag),
  ventaData: orUnreadable(sale, sale({})),
  pagoData: orUnreadable(payment, payment({})),
  respuestaAutorizadorPago: orUnreadable(card, card({})),
  /** Key of the present step in `registroEstadosTienda`. */
  estadoTienda: optional(text),
  fidelidadData: optional(record({puntosOrvel: or(strictList(record({ValorPuntos: optional(whole)})), [])})),
  registroEstadosTienda: orUnreadable(steps, {} as Steps),
  ubicacionData: orUnreadable(place, place({})),
  tipoPreparacion: optional(text),
  itemsFront: orUnreadable(list(shownItem), []),
  fechaPedidoLocal: optional(isoDate),
})

export type StoreOrder = Read<typeof readStoreOrder>
export type ShownItem = StoreOrder['itemsFront'][number]

type Choices = {nombre: AnyText; modificadores: {nombre: AnyText; precio: number | undefined}[]}

/** For example "Leche: Entera, Almendra ($1500)". */
export function describeList({nombre, modificadores}: Choices): string {
  const chosen = modificadores.map(option => withPrice(option.nombre, option.precio))
  return [rendered(nombre), chosen.filter(Boolean).join(', ')].filter(Boolean).join(': ')
}

/** Returns only the name when the price is zero or unknown. */
const withPrice = (name: AnyText, price = 0) => (price > 0 ? `${rendered(name)} ($${price})` : rendered(name))

export const currentStep = ({estadoTienda, registroEstadosTienda: log}: StoreOrder) => log[estadoTienda ?? '']

/** Returns whether the order has reached its last step; `false` while the present step is unknown. */
export const isOver = (order: StoreOrder) =>
  currentStep(order)?.orden === Object.keys(order.registroEstadosTienda).length

/**
 * Returns whether the kitchen prepares the order. When `tienePreparacion` is missing, steps that are not completed yet
 * prove it: products of the shelves may complete all steps at once.
 */
export const isPrepared = (order: StoreOrder) =>
  order.tienePreparacion ?? (Object.keys(order.registroEstadosTienda).length > 0 && !isOver(order))
