import {
  flag,
  looseIsoDate as isoDate,
  looseList as list,
  looseMap as map,
  or,
  orUnreadable,
  looseRecord as record,
  text,
  whole,
  words,
  type Read,
  type Reader,
} from '@/values/records'

/* An order as the back end tells it. */

const modifier = record({id: words, nombre: words, precio: or(whole, 0)})
const modifierList = record({id: words, nombre: words, modificadores: list(modifier)})

/** A line as the checkout showed it. */
const shownItem = record({
  name: text,
  price: whole,
  quantity: or(whole, 1),
  listasModificadores: list(modifierList),
  modificadoresVariantes: list(
    record({idVariante: words, name: text, price: or(whole, 0), listasModificadores: list(modifierList)}),
  ),
})

const stepState: Reader<'done' | 'ongoing' | 'ahead'> = (value, at) =>
  ({OK: 'done' as const, EN_CURSO: 'ongoing' as const})[words(value, at)] ?? 'ahead'

const step = record({
  mensajeUsuario: words,
  estado: stepState,
  /** From 1 on. */
  orden: whole,
  glosa: words,
})

const steps: Reader<Record<string, Read<typeof step>>> = (value, at) => {
  const entries = Object.entries(map(value, at)).map(([key, entry]) => [key, orUnreadable(step, undefined)(entry)])
  return Object.fromEntries(entries.filter(([, entry]) => entry))
}

export const readStoreOrder = record({
  pedidoId: text,
  /** What the person shows at the counter. */
  display_id: words,
  tienePreparacion: or(flag, false),
  ventaData: record({monto: whole, fechaPos: words, items: list(record({categoriaId: words}))}),
  pagoData: record({codigoEmpresa: words, montoPago: whole, descuentoTotal: or(whole, 0), tipoOrigen: words}),
  respuestaAutorizadorPago: record({
    tipoTarjetaCredito: words,
    codigoAutorizacion: words,
    ultimos4Digitos: words,
    ordenDePago: words,
  }),
  /** The step of `registroEstadosTienda` at which it is. */
  estadoTienda: words,
  fidelidadData: record({puntosOrvel: list(record({ValorPuntos: or(whole, 0)}))}),
  registroEstadosTienda: steps,
  ubicacionData: record({
    codigoEmpresa: words,
    ubicacionDireccion: words,
    ubicacionNombreApp: words,
    ubicacionComuna: words,
  }),
  tipoPreparacion: words,
  itemsFront: list(shownItem),
  fechaPedidoLocal: isoDate,
})

export type StoreOrder = Read<typeof readStoreOrder>
export type ShownItem = StoreOrder['itemsFront'][number]
export type ChosenList = ShownItem['listasModificadores'][number]

/** "Leche: Entera, Almendra ($500)" */
export const describeList = ({nombre, modificadores}: Pick<ChosenList, 'nombre' | 'modificadores'>) =>
  `${nombre}: ${modificadores.map(option => (option.precio > 0 ? `${option.nombre} ($${option.precio})` : option.nombre)).join(', ')}`

/** Nothing more will happen to it: only a state that is known can be the last. */
export function isOver({estadoTienda, registroEstadosTienda: log}: StoreOrder): boolean {
  return log[estadoTienda]?.orden === Object.keys(log).length
}
