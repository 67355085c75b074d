import type {PaymentType} from '@/values/enumerations'
import {
  anything,
  flag,
  looseList as list,
  or,
  looseRecord as record,
  text,
  whole,
  words,
  type Read,
} from '@/values/records'
import {textForms} from '@/values/textForms'
import type {SaleToPrice} from '../checkout/preauthoriseSale'

const product = record({
  unidad: words,
  precio: or(whole, 0),
  monto: or(whole, 0),
  descripcion_producto: words,
  codigo_producto: words,
  codigo_grupo_producto: words,
  descripcion_grupo_producto: words,
  cantidad: or(whole, 0),
})

/** What somebody is to pay at a partner's till, with the keys of the back end. */
export const readQrSale = record({
  transaccion_id: text,
  qr_id: text,
  deeplink: words,
  vencimiento: or(whole, 0),
  fecha_actualizacion: or(whole, 0),
  estado: words,
  id_transaccion_comercio: words,
  pasarela: or(whole, 0),
  data_configuracion: record({
    /** Coupons can be used, so the price depends on them. */
    autorizador_fidelidad: or(flag, false),
    autorizador_puntos: or(flag, false),
    pago_autorizador_billetera: or(flag, false),
    pago_autorizador_oneclick: or(flag, false),
    pago_autorizador_banes: or(flag, false),
  }),
  data_venta: record({
    tipo_origen: words,
    monto_venta: whole,
    fecha_transaccion: words,
    total_pago: whole,
    propina: or(whole, 0),
    monto_descuento_comercio: or(whole, 0),
    sucursal_direccion: words,
    sucursal_id: words,
    productos: list(product),
  }),
  data_comercio: record({
    id_comercio: words,
    nombre_comercio: words,
    logo: words,
    fidelidad_codigo_empresa: words,
    fidelidad_codigo_sitio: words,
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
