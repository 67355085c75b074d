import {flag, list, map, or, record, text, whole, type Read, type Reader} from '@/values/records'

/* An order as the back end tells it. One that lacks anything is not shown at all. */

const modifier = record({id: text, nombre: text, precio: whole, cantidad: whole})
const modifierList = record({id: text, nombre: text, modificadores: list(modifier)})

const soldItem = record({
  precio: whole,
  total: whole,
  categoriaNombre: text,
  id: text,
  cantidad: whole,
  sku: text,
  nombre: text,
  listaVariantes: list(
    record({precio: whole, id: text, cantidad: whole, nombre: text, listasModificadores: list(modifierList)}),
  ),
  categoriaId: text,
})

/** A line as the checkout showed it. */
const shownItem = record({
  idProducto: text,
  name: text,
  price: whole,
  quantity: whole,
  listasModificadores: list(modifierList),
  modificadoresVariantes: list(
    record({idVariante: text, name: text, price: whole, quantity: whole, listasModificadores: list(modifierList)}),
  ),
})

const payment = record({
  codigoCliente: text,
  codigoEmpresa: text,
  montoPago: whole,
  descuentoTotal: whole,
  idCliente: text,
  idFormaPago: text,
  ordenDePago: text,
  propina: whole,
  tipoFormaPago: text,
  tipoOperacionComercial: text,
  tipoPago: text,
  tipoOrigen: text,
})

const authorisation = record({
  autorizado: whole,
  tipoTarjetaCredito: text,
  codigoAutorizacion: text,
  ultimos4Digitos: text,
  resultadoAutorizacion: whole,
  ordenDePago: text,
  descripcionRespuestaAutorizacion: text,
  idTransaccionCliente: whole,
  codigoRespuesta: whole,
})

const coupon = record({
  CodigoFidelidad: whole,
  ValorCupon: whole,
  cuponId: text,
  CodigoCupon: whole,
  DescripcionCupon: text,
  GlosaCupones: text,
})

const points = record({
  CodigoTrx: or(text, ''),
  CodigoFidelidad: or(whole, 0),
  CodigoTipoFidelidad: or(whole, 0),
  ValorFidelidad: or(text, ''),
  ValorPuntos: or(whole, 0),
  DescripcionTipoFidelidad: or(text, ''),
})

const stepState: Reader<'done' | 'ongoing' | 'ahead'> = (value, at) =>
  ({OK: 'done' as const, EN_CURSO: 'ongoing' as const})[text(value, at)] ?? 'ahead'

const step = record({
  mensajeUsuario: text,
  fecha: text,
  estado: stepState,
  /** From 1 on. */
  orden: whole,
  visible: flag,
  glosa: text,
})

const steps: Reader<Record<string, Read<typeof step>>> = (value, at) =>
  Object.fromEntries(Object.entries(map(value, at)).map(([key, entry]) => [key, step(entry, `${at}.${key}`)]))

export const readStoreOrder = record({
  pedidoId: text,
  tipoPedido: text,
  /** What the person shows at the counter. */
  display_id: text,
  tienePreparacion: flag,
  ventaData: record({feeDelivery: whole, monto: whole, fechaPos: text, items: list(soldItem)}),
  pagoData: payment,
  fechaPedido: text,
  respuestaAutorizadorPago: authorisation,
  /** The step of `registroEstadosTienda` at which it is. */
  estadoTienda: text,
  fidelidadData: record({
    codigoFidelidad: whole,
    codigoTipoFidelidad: whole,
    valorFidelidad: text,
    nombreCliente: text,
    descripcionTipoFidelidad: text,
    cupones: list(coupon),
    puntosOrvel: list(points),
  }),
  registroEstadosTienda: steps,
  estado: text,
  ubicacionData: record({
    codigoEmpresa: text,
    ubicacionDireccion: text,
    ubicacionNombreApp: text,
    ubicacionComuna: text,
    tipoOperacionComercial: text,
  }),
  fechaEntregaEstimada: text,
  tipoPreparacion: text,
  itemsFront: list(shownItem),
  fechaPedidoLocal: text,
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
