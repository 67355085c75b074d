import {amount, optional, or, real, record, strictList, text, type Read} from '@/values/records'
import type {SaleToPrice} from '@/features/payments'

/* The messages of a till about its present sale, with the keys of the back end. */

const saleLine = record({
  codigoProd: text,
  descriProd: optional(text),
  codigoGruProd: optional(text),
  descriGruProd: optional(text),
  unidad: optional(text),
  cantidad: real,
  precio: amount,
  monto: amount,
})

export const readCashierMessage = record({
  idTransaccion: text,
  /** "VENTA_PENDIENTE_DE_PAGO" once the sale is closed. */
  idEstado: text,
  tipoOrigen: text,
  codigoEmpresa: text,
  fechaTrx: optional(text),
  totalAPagar: amount,
  idEstacion: text,
  detalleVenta: or(strictList(saleLine), []),
  tipoOperacionComercial: optional(text),
})

export type CashierPaymentMessage = Read<typeof readCashierMessage>
export type CashierSaleLine = Read<typeof saleLine>

/** Returns the sale in the form in which the loyalty programme prices it. */
export const saleOf = (message: CashierPaymentMessage): Omit<SaleToPrice, 'Cupones'> => ({
  CodigoEmpresa: message.codigoEmpresa,
  CodigoSitio: message.idEstacion,
  CodigoTrx: message.idTransaccion,
  MontoTotal: message.totalAPagar,
  FechaTrx: message.fechaTrx,
  CantidadFilas: message.detalleVenta.length,
  DetalleVenta: message.detalleVenta.map(line => ({
    CodigoProd: line.codigoProd,
    DescriProd: line.descriProd,
    CodigoGruProd: line.codigoGruProd,
    DescriGruProd: line.descriGruProd,
    Unidad: line.unidad,
    Cantidad: line.cantidad,
    Precio: line.precio,
    Monto: line.monto,
  })),
  tipoOperacionComercial: message.tipoOperacionComercial,
})
