const solesPerPeso = 0.0039
const fee = 1990

const seconds = (at: number) => Math.floor(at / 1000)

export interface Recipient {
  pais_destino_modalidad_destino_moneda_destino: string
  destinatario_id: string
  nombre_destinatario: string
  apellido_destinatario: string
  moneda_destino: string
  modalidad_destinatario: string
  datos_formulario: Record<'personales' | 'direccion' | 'bancario', {key: string; value: string}[]>
  estado: 'ACTIVO' | 'ELIMINADO'
}

/** A transfer that has arrived, as the app lists it. */
export function transferTo(recipient: Recipient, {id, pesos, at}: {id: string; pesos: number; at: number}) {
  const {nombre_destinatario, apellido_destinatario, moneda_destino} = recipient
  const received = ((pesos - fee) * solesPerPeso).toFixed(2)
  const step = (estado_titulo: string, after: number) => ({
    estado_titulo,
    estado_sub_titulo: '',
    estado_fecha: seconds(at + after * 60_000),
    status: 2,
  })
  return {
    pais_destino_modalidad_destino_moneda_destino: recipient.pais_destino_modalidad_destino_moneda_destino,
    transaccion_id: id,
    destinatario_id: recipient.destinatario_id,
    transaccion_codigo: id.toUpperCase(),
    estado_remesa: 'EXITOSA',
    estado_remesa_codigo: '2',
    monto: String(pesos),
    monto_destino: received,
    tipo_cambio: String(solesPerPeso),
    fecha_transaccion: seconds(at),
    user_message: 'Tu transferencia llegó a destino',
    nombre_destinatario,
    apellido_destinatario,
    modalidad_destino: 'Cuenta bancaria',
    body_tracking: {estados: [step('Recibimos tu dinero', 0), step('En camino', 2), step('Entregada', 9)]},
    body_voucher: {
      mensaje_estado: 'Transferencia exitosa',
      resumen_transferencia: {
        moneda_destino,
        canidad_a_convertir: String(pesos - fee),
        tipo_cambio: String(solesPerPeso),
        monto_destino: received,
        comision_envio: String(fee),
      },
      datos_destinatario: {
        nombre_destinatario,
        apellido_destinatario,
        numero_documento_identidad: '40556677',
        tipo_documento_identidad: 'DNI',
        fecha_transaccion: seconds(at),
        pais_destino: 'Perú',
        codigo_transaccion: id.toUpperCase(),
        modalidad_destino: 'Cuenta bancaria',
        numero_cuenta_bancaria: '19112345678',
      },
    },
  }
}
