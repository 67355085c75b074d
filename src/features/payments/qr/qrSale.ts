import type {PaymentType} from '@/values/enumerations'
import {anything, flag, list, or, record, text, whole, type Read} from '@/values/records'
import {textForms} from '@/values/textForms'
import type {SaleToPrice} from '../checkout/preauthoriseSale'

const product = record({
  unidad: text,
  precio: whole,
  monto: whole,
  descripcion_producto: text,
  codigo_producto: text,
  codigo_grupo_producto: text,
  descripcion_grupo_producto: text,
  cantidad: whole,
})

/** What somebody is to pay at a partner's till, with the keys of the back end. */
export const readQrSale = record({
  transaccion_id: text,
  qr_id: text,
  deeplink: text,
  vencimiento: whole,
  fecha_actualizacion: whole,
  estado: text,
  id_transaccion_comercio: text,
  pasarela: whole,
  data_configuracion: record({
    /** Coupons can be used, so the price depends on them. */
    autorizador_fidelidad: flag,
    autorizador_puntos: flag,
    pago_autorizador_billetera: flag,
    pago_autorizador_oneclick: flag,
    pago_autorizador_banes: flag,
  }),
  data_venta: record({
    tipo_origen: text,
    monto_venta: whole,
    fecha_transaccion: text,
    total_pago: whole,
    propina: whole,
    monto_descuento_comercio: whole,
    sucursal_direccion: text,
    sucursal_id: text,
    productos: list(product),
  }),
  data_comercio: record({
    id_comercio: text,
    nombre_comercio: text,
    logo: text,
    fidelidad_codigo_empresa: or(text, ''),
    fidelidad_codigo_sitio: or(text, ''),
  }),
  cod_respuesta: anything,
})

export type QrSale = Read<typeof readQrSale>

/** For diagnostics. */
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

/** What this merchant takes. */
export function admittedKinds({data_configuracion: rules}: QrSale): PaymentType[] {
  return [
    ...(rules.pago_autorizador_billetera ? ['wallet' as const] : []),
    ...(rules.pago_autorizador_oneclick ? ['oneclick' as const] : []),
    ...(rules.pago_autorizador_banes ? ['bes' as const] : []),
  ]
}

/** As the loyalty programme wants to know it. */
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
    // Whatever the number of products.
    CantidadFilas: 1,
    Cupones: coupon,
    DetalleVenta: sold.productos.map(line => ({
      CodigoProd: line.codigo_producto,
      DescriProd: line.descripcion_producto,
      CodigoGruProd: parseInt(line.codigo_grupo_producto, 10),
      DescriGruProd: line.descripcion_grupo_producto,
      Unidad: line.unidad,
      Cantidad: line.cantidad,
      Precio: line.precio,
      Monto: line.monto,
    })),
    DescuentoTotal: sold.monto_descuento_comercio,
    tipoOrigen: sold.tipo_origen,
  }
}
