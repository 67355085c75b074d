import type {PaymentType} from '@/values/enumerations'
import {
  anything,
  flag,
  optional,
  or,
  orUnreadable,
  record,
  strictList,
  text,
  textOrEmpty,
  whole,
  type Read,
} from '@/values/records'
import {textForms} from '@/values/textForms'
import type {SaleToPrice} from '../checkout/preauthoriseSale'

const product = record({
  unidad: optional(text),
  precio: optional(whole),
  monto: optional(whole),
  descripcion_producto: optional(text),
  codigo_producto: optional(text),
  codigo_grupo_producto: optional(whole),
  descripcion_grupo_producto: optional(text),
  cantidad: optional(whole),
})

const configuration = record({
  /** Coupons can be used, so the price depends on them. */
  autorizador_fidelidad: optional(flag),
  autorizador_puntos: optional(flag),
  pago_autorizador_billetera: optional(flag),
  pago_autorizador_oneclick: optional(flag),
  pago_autorizador_banes: optional(flag),
})

const merchant = record({
  id_comercio: optional(text),
  nombre_comercio: optional(text),
  logo: textOrEmpty,
  /** Merchants outside the loyalty programme have no codes there. */
  fidelidad_codigo_empresa: or(text, ''),
  fidelidad_codigo_sitio: or(text, ''),
})

/** Reads a sale at a partner's till, with the keys of the back end. */
export const readQrSale = record({
  transaccion_id: text,
  qr_id: text,
  data_configuracion: orUnreadable(configuration, configuration({})),
  data_venta: record({
    tipo_origen: optional(text),
    monto_venta: whole,
    fecha_transaccion: optional(text),
    total_pago: whole,
    monto_descuento_comercio: optional(whole),
    sucursal_direccion: textOrEmpty,
    sucursal_id: optional(text),
    productos: or(strictList(product), []),
    /* Only logged, like those below. */
    propina: anything,
  }),
  data_comercio: orUnreadable(merchant, merchant({})),
  deeplink: anything,
  vencimiento: anything,
  fecha_actualizacion: anything,
  estado: anything,
  id_transaccion_comercio: anything,
  pasarela: anything,
  cod_respuesta: anything,
})

export type QrSale = Read<typeof readQrSale>

/** Describes a sale for the log. */
export function describeQrSale({data_venta, data_comercio, data_configuracion, ...sale}: QrSale): string {
  return textForms.VentaEnIslaQr({
    ...sale,
    ...data_venta,
    productos: data_venta.productos.map(textForms.ProductFogonBurger),
    data_comercio: textForms.CommerceData(data_comercio),
    data_configuracion: textForms.ConfiguracionVentaFogonBurger({
      fidelidad_autorizador_descuentos: data_configuracion.autorizador_fidelidad,
      fidelidad_autorizador_puntos: data_configuracion.autorizador_puntos,
      ...data_configuracion,
    }),
  })
}

/** Returns the methods that the merchant accepts. Those that the back end does not mention can be tried. */
export function admittedKinds({data_configuracion: rules}: QrSale): PaymentType[] {
  return [
    ...(rules.pago_autorizador_billetera !== false ? ['wallet' as const] : []),
    ...(rules.pago_autorizador_oneclick !== false ? ['oneclick' as const] : []),
    ...(rules.pago_autorizador_banes !== false ? ['bes' as const] : []),
  ]
}

/** Returns the request for the price of a sale. */
export function toPrice(
  {transaccion_id, data_venta: sold, data_comercio: merchant}: QrSale,
  coupon: string,
): SaleToPrice {
  return {
    CodigoEmpresa: merchant.fidelidad_codigo_empresa,
    CodigoSitio: merchant.fidelidad_codigo_sitio,
    CodigoTrx: transaccion_id,
    MontoTotal: sold.monto_venta,
    FechaTrx: sold.fecha_transaccion,
    // Always 1, whatever the number of products.
    CantidadFilas: 1,
    Cupones: coupon,
    DetalleVenta: sold.productos.map(line => ({
      CodigoProd: line.codigo_producto,
      DescriProd: line.descripcion_producto,
      CodigoGruProd: line.codigo_grupo_producto,
      DescriGruProd: line.descripcion_grupo_producto,
      Unidad: line.unidad,
      // A line without a quantity contains one product.
      Cantidad: line.cantidad ?? 1,
      Precio: line.precio,
      Monto: line.monto,
    })),
    DescuentoTotal: sold.monto_descuento_comercio,
    tipoOrigen: sold.tipo_origen,
  }
}
