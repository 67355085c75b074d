/*
 * Text forms of records in diagnostics. Order, labels and their spelling must not change, because people search for
 * them. Records have the keys of the back end; where a label differs from its key, the entry is "label=key".
 */

const shown = (value: unknown): string =>
  Array.isArray(value) ? `[${value.map(shown).join(', ')}]` : value == null ? 'null' : String(value as string)

const form =
  (opening: string, labels: string, closing = ')') =>
  (record: object): string =>
    opening +
    labels
      .split(', ')
      .map(entry => {
        const [label, key = label!] = entry.split('=')
        return `${label}: ${shown((record as Record<string, unknown>)[key])}`
      })
      .join(', ') +
    closing

export const textForms = {
  ProductVentaEnIsla: form(
    'ProductVentaEnIsla(',
    'sku, grupo_sku, precio, cantidad, monto, descripcion_sku, grupo_sku_descripcion, unidad, es_combustible',
    '',
  ),
  /** An island sale, read from the attendant's code. */
  VentaEnIsla: form(
    'VentaEnIsla(',
    'transaccion_id, transaccion_pos, monto_total, empresa_id, sucursal_id, direccion_sucursal, pos_id, fecha_pos, ' +
      'productos, NombreCliente',
  ),
  /** A merchant's sale that is paid by QR code. */
  VentaEnIslaQr: form(
    'VentaEnIsla(',
    'transaccion_id, deeplink, vencimiento, fecha_actualizacion, data_configuracion, tipo_origin=tipo_origen, monto_venta, ' +
      'fecha_transaccion, total_pago, propina, productos, monto_descuento_comercio, sucursal_direccion, qr_id, ' +
      'estado, id_transaccion_comercion=id_transaccion_comercio, data_comercio, pasarela, sucursal_id',
    ' )',
  ),
  CommerceData: form('CommerceData(', 'id_comercio, nombre_comercio, logo, fidelidad_codigo_empresa', ''),
  ProductFogonBurger: form(
    'ProductFogonBurger(',
    'codigo_producto, codigo grupo_producto=codigo_grupo_producto, precio, cantidad, monto, descripcion_producto, ' +
      'grupo_descripcion_producrto=descripcion_grupo_producto, unidad',
    '',
  ),
  ConfiguracionVentaFogonBurger: form(
    'ConfiguracionVentaFogonBurger(',
    'fidelidad_autorizador_descuentos, fidelidad_autorizador_puntos, pago_autorizador_billetera, ' +
      'pago_autorizador_oneclick, pago_autorizador_banes',
  ),
  Car: form('Car(', 'alias, patente, hasActiveParking, activeParking'),
  Patentes: form('Patentes(', 'aliasPatente, patente'),
  UserEstacionamiento: form(
    'UserEstacionamiento(',
    'codigo_respuesta, tipoFormaPago, idFormaPago, patentes, transacciones, pagos_pendientes, TyC, ' +
      'PoliticaPrivacidad, EstacionamientoActivo',
  ),
  EstacionamientosActivos: form(
    'EstacionamientosActivos(',
    'tiempo, montoActual, patentenombre_mall=nombre_mall, descuentos, tipo, imagen',
  ),
  Descuentos: form('Descuentos(', 'discountAmount, discount, currencycode'),
  TransaccionDescuento: form('TransaccionDescuento(', 'amount, type, currency'),
  TransacionEstacionamiento: form(
    'TransacionEstacionamiento(',
    'descuentos, fechaSalida, ultimos4Digitos, patente, idFormaPago, codigo_mall, subtotal, fechaTrx, amount, ' +
      'tipo_forma_pago, fechaEntrada, tipo_tarjeta, tiempo_estacionado, nombre_mall',
  ),
  ContactosBancario: form('ContactosBancario(', 'rut, tipoCuenta, banco, alias, numeroCuenta, mail'),
  P2PParticipant: form('', 'name, amount, isMe', ''),
  CommunesModel: form('CommunesModel(', 'name, code, locationCode, region, regionCode'),
  RegionsModel: form('RegionsModel(', 'name, regionCode, regionIso, regionNumber'),
}

export const keyValueText = (key: string, value: unknown) => `${key}: ${shown(value)}`

/** A result that is either a failure (left) or a success (right). */
export const eitherText = ({left, right}: {left?: unknown; right?: unknown}) =>
  right != null || left == null ? `Right: ${shown(right)}` : `Left: ${shown(left)}`

/** Returns a function that writes JSON with exactly these keys, in this order. */
const jsonWriter =
  <Key extends string>(...keys: Key[]) =>
  (record: Partial<Record<Key, unknown>>): string =>
    JSON.stringify(Object.fromEntries(keys.map(key => [key, record[key] ?? null])))

export const jsonWriters = {
  addressResult: jsonWriter('streetName', 'number', 'locality', 'country'),
  firebaseEvent: jsonWriter('eventName', 'parameters'),
  amplitudeEvent: jsonWriter('eventName', 'eventParameters', 'userProperties'),
  value: jsonWriter('value', 'maxValue', 'type', 'action'),
}
