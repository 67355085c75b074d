import {TrackingStatusColor, ValidationType} from '@/values/enumerations'
import {flag, list, or, record, text, whole, wholeList, type Read, type Reader} from '@/values/records'

/* What the back end tells of recipients, destinations and transfers. */

/** One of a few words; any other counts as the fallback. */
const oneOf =
  <const Member extends string>(words: Record<string, Member>, fallback: Member): Reader<Member> =>
  (value, at) =>
    words[text(value, at).toUpperCase()] ?? fallback

/** An object that is sometimes sent empty where there is none. */
const orNone =
  <T>(reader: Reader<T>): Reader<T | undefined> =>
  (value, at) =>
    value == null || !Object.keys(value).length ? undefined : reader(value, at)

const isOne: Reader<boolean> = (value, at) => whole(value, at) === 1

const payoutModality = oneOf(
  {BANK_ACCOUNT: 'bankAccount', MOBILE_WALLET: 'mobileWallet', CASH_PICKUP: 'cashPickup'},
  'bankAccount',
)

const fieldValue = record({key: text, value: text})

export const recipient = record({
  pais_destino_modalidad_destino_moneda_destino: text,
  destinatario_id: text,
  nombre_destinatario: text,
  apellido_destinatario: text,
  moneda_destino: text,
  modalidad_destinatario: payoutModality,
  datos_formulario: record({
    personales: wholeList(fieldValue),
    direccion: wholeList(fieldValue),
    bancario: wholeList(fieldValue),
  }),
})

const fieldTypes = ['none', ...ValidationType] as const
const fieldType: Reader<(typeof fieldTypes)[number]> = (value, at) => {
  const code = text(value, at)
  return (/^00\d$/.test(code) && fieldTypes[Number(code)]) || 'none'
}

const formField = record({
  label: or(text, ''),
  tipo: fieldType,
  key: or(text, ''),
  help_text: or(text, ''),
  validaciones: record({
    mandatorio: or(whole, 0),
    min_length: or(whole, 0),
    max_length: or(whole, 0),
    valores_permitidos: wholeList(fieldValue),
    activo: or(whole, 1),
    largo_dinamico: or(list(record({key: text, max_length: whole, min_length: whole})), undefined),
  }),
  tooltip: orNone(record({titulo: text, bajada: text, url_imagen: text})),
  tooltip_usa: orNone(record({titulo: text, subtitulo: text, pie: text, bullets: list(text), url_imagen: text})),
})

/** Fields that are switched off do not exist for the app. */
const formFields: Reader<Read<typeof formField>[]> = (value, at) =>
  wholeList(formField)(value, at).filter(field => field.validaciones.activo !== 0)
/** Only what a bank wants to know has the long help. */
const plainFields: Reader<Read<typeof formField>[]> = (value, at) =>
  formFields(value, at).map(field => ({...field, tooltip_usa: undefined}))

export const destinationOption = record({
  pais_destino_modalidad_destino_moneda_destino: text,
  label_pais: text,
  logo: text,
  moneda_destino: text,
  pais_destino: text,
  modalidad_destino: payoutModality,
  label_modalidad: text,
  montos_fijos: list(whole),
  estado: oneOf({ACTIVA: 'enabled', INACTIVA: 'disabled', ELIMINADA: 'deleted'}, 'enabled'),
  monto_minimo: whole,
  monto_maximo: whole,
  formulario_destinatario: record({PERSONAL: plainFields, DIRECCION: plainFields, BANCARIO: formFields}),
  sla_label: text,
  sla_detalle: orNone(record({bancos: list(record({banco: text, sla: text})), boton: text})),
  /** Its place among what is suggested. */
  sugerido: or(whole, undefined),
  resumen_formulario: orNone(
    record({
      resumen_titulo: text,
      texto_boton: text,
      activo: isOne,
      resumen_datos: list(record({titulo: text, campos: list(text)})),
      resumen_compartir: record({mensaje_texto: text, es_exportable: isOne}),
    }),
  ),
  banner: orNone(
    record({mensaje: text, icono: text, half_modal: record({titulo: text, bajada: text, url_imagen: text})}),
  ),
})

const stepColour: Reader<TrackingStatusColor> = (value, at) => TrackingStatusColor[whole(value, at)] ?? 'grey'

export const transfer = record({
  pais_destino_modalidad_destino_moneda_destino: text,
  transaccion_id: text,
  destinatario_id: or(text, ''),
  estado_remesa: oneOf(
    {'EN PROCESO': 'inProgress', 'EN CAMINO': 'onTheWay', ANULADA: 'cancelled', EXITOSA: 'successful'},
    'inProgress',
  ),
  estado_remesa_codigo: oneOf({0: 'gray', 1: 'blue', 2: 'green', 3: 'red'}, 'gray'),
  monto: text,
  monto_destino: text,
  fecha_transaccion: whole,
  nombre_destinatario: text,
  apellido_destinatario: text,
  modalidad_destino: text,
  body_tracking: record({
    estados: list(
      record({
        estado_titulo: text,
        estado_sub_titulo: text,
        estado_fecha: whole,
        status: stepColour,
        tarjeta_informativa: orNone(
          record({
            titulo: text,
            cuerpo: text,
            half: record({
              icono: text,
              titulo: text,
              subtitulo: text,
              cuerpo: text,
              label_cta: text,
              editar_destinatario: flag,
            }),
          }),
        ),
      }),
    ),
  }),
  body_voucher: record({
    mensaje_estado: text,
    resumen_transferencia: record({
      moneda_destino: text,
      canidad_a_convertir: text,
      monto_destino: text,
      comision_envio: text,
    }),
    datos_destinatario: record({
      nombre_destinatario: text,
      apellido_destinatario: text,
      numero_documento_identidad: text,
      tipo_documento_identidad: text,
      fecha_transaccion: whole,
      pais_destino: text,
      codigo_transaccion: text,
      modalidad_destino: text,
    }),
  }),
})

export const simulation = record({
  simulacion_id: text,
  monto: text,
  comision: text,
  cantidad_a_convertir: text,
  tipo_cambio: text,
  monto_recibe: text,
  moneda_destino: text,
  descuento: text,
})

/** The documents to accept, and which version of each. */
export const termsVersions = record({
  tyc_remitee: or(text, ''),
  tyc_orvel: or(text, ''),
  pp_remitee: or(text, ''),
  version_tyc_remesas_remitee: or(whole, 0),
  version_tyc_remesas_orvel: or(whole, 0),
  version_pp_remesas_remitee: or(whole, 0),
})

export type Recipient = Read<typeof recipient>
export type RecipientFormData = Recipient['datos_formulario']
export type AllowedValue = Read<typeof fieldValue>
export type FormFieldSpec = Read<typeof formField>
export type DestinationOption = Read<typeof destinationOption>
export type Simulation = Read<typeof simulation>
export type Transfer = Read<typeof transfer>
export type TrackingStep = Transfer['body_tracking']['estados'][number]
export type TermsVersions = Read<typeof termsVersions>

type HasDestination = {pais_destino_modalidad_destino_moneda_destino: string}

/** Country, way of payout and currency in one: names a destination everywhere. */
export const destinationKey = (one: HasDestination) => one.pais_destino_modalidad_destino_moneda_destino
