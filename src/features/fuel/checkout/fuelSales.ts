import type {SaleToPrice} from '@/features/payments'
import type {FuelSaleKind} from '../fuelEvents'
import type {IslandSale} from '../island/islandApi'
import type {AvailableProduct, PumpStatus} from '../pump/pumpRecords'
import {estimateCarbonFootprint} from './carbon'

export const fuelCompany = 'ORVELCOMBUSTIBLE'

/** A product of the sale. */
export type FuelLine = {name: string; isFuel: boolean; price: number; quantity: number; amount: number}

/** A sale at a station: a refuelling, or products of the shop. */
export type FuelSale = {
  kind: FuelSaleKind
  /** Transaction id. Each sale is paid once under it. */
  id: string
  /** The business type that the loyalty programme and analytics know. */
  origin: string
  station: number
  /** Pesos before coupons. */
  total: number
  lines: FuelLine[]
  carbon: {pesos: number; kilograms: number}
  toPrice: Omit<SaleToPrice, 'Cupones'>
  /** Additional keys of the payment order. */
  order?: Record<string, unknown>
}

/** Creates the sale of an attended refuelling. */
export function attendedSale(status: PumpStatus): FuelSale {
  const {idProducto, descripcionProducto, precio, monto: total} = status
  const litres = status.volumen ?? (precio && total / precio)
  const product = {codigoProducto: idProducto, descripcionProducto, precio, unidad: 'Lt'}
  return {
    ...pumpSale('attended', status, product, litres, total),
    carbon: estimateCarbonFootprint(String(idProducto), litres),
  }
}

/** Creates the sale of a self-service refuelling for a number of pesos. */
export function selfServiceSale(status: PumpStatus, product: AvailableProduct, total: number): FuelSale {
  const {idCliente, idSurtidor, tipoOrigen} = status
  const sale = pumpSale('selfService', status, product, total / product.precio, total)
  return {
    ...sale,
    toPrice: {...sale.toPrice, tipoOrigen},
    order: {
      tipoOrigen,
      idCliente,
      idEquipoOrigen: String(idSurtidor),
      montoTelefono: total,
      productoTelefono: product.codigoProducto,
    },
  }
}

/** Pumps write the code of the sold fuel as a number, and the codes of available fuels as texts. */
type PumpProduct = {codigoProducto: string | number; descripcionProducto?: string; precio: number; unidad?: string}

function pumpSale(
  kind: FuelSaleKind,
  status: PumpStatus,
  product: PumpProduct,
  litres: number,
  total: number,
): FuelSale {
  const {idTransaccion: id, idEstacion, tipoOrigen, fechaTrx} = status
  const {codigoProducto, descripcionProducto: name, precio: price, unidad} = product
  const line = {
    CodigoProd: codigoProducto,
    DescriProd: name,
    CodigoGruProd: 0,
    DescriGruProd: '0',
    Unidad: unidad,
    Cantidad: litres,
    Precio: price,
    Monto: total,
  }
  return {
    kind,
    id,
    origin: tipoOrigen,
    station: idEstacion,
    total,
    lines: [{name: name ?? 'Combustible', isFuel: true, price, quantity: litres, amount: total}],
    carbon: {pesos: 0, kilograms: 0},
    toPrice: {
      CodigoEmpresa: fuelCompany,
      CodigoSitio: idEstacion,
      CodigoTrx: id,
      MontoTotal: total,
      FechaTrx: fechaTrx,
      CantidadFilas: 1,
      DetalleVenta: [line],
    },
  }
}

/** Creates the sale that belongs to the code of an attendant's terminal. */
export function islandSale(sale: IslandSale): FuelSale {
  const fuel = sale.productos.find(line => line.es_combustible)
  return {
    kind: 'island',
    id: sale.transaccion_id,
    origin: 'COMBUSTIBLE_ASISTIDO',
    station: Number(sale.sucursal_id) || 0,
    total: sale.monto_total,
    lines: sale.productos.map(line => ({
      name: (line.es_combustible ? line.grupo_sku_descripcion : line.descripcion_sku) ?? 'Producto',
      isFuel: !!line.es_combustible,
      price: line.precio,
      quantity: line.cantidad,
      amount: line.monto,
    })),
    carbon: fuel ? estimateCarbonFootprint(fuel.sku, fuel.cantidad) : {pesos: 0, kilograms: 0},
    toPrice: {
      CodigoEmpresa: sale.empresa_id,
      CodigoSitio: sale.sucursal_id,
      CodigoTrx: sale.transaccion_pos,
      MontoTotal: sale.monto_total,
      FechaTrx: sale.fecha_pos,
      CantidadFilas: 1,
      DetalleVenta: sale.productos.map(line => ({
        CodigoProd: line.sku,
        DescriProd: line.descripcion_sku,
        CodigoGruProd: line.grupo_sku,
        DescriGruProd: line.grupo_sku_descripcion,
        Unidad: line.unidad,
        Cantidad: line.cantidad,
        Precio: line.precio,
        Monto: line.monto,
      })),
    },
  }
}
