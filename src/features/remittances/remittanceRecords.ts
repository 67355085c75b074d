import {TrackingStatusColor, ValidationType} from '@/values/enumerations'
import {
  flag,
  looseList as list,
  looseMap as map,
  or,
  orUnreadable,
  looseRecord as record,
  text,
  whole,
  wholeList,
  words,
  type Read,
  type Reader,
} from '@/values/records'

/* What the back end tells of recipients, destinations and transfers. */

/** One of a few words; any other counts as the fallback. */
const oneOf =
  <const Member extends string>(members: Record<string, Member>, fallback: Member): Reader<Member> =>
  (value, at) =>
    members[words(value, at).toUpperCase()] ?? fallback

/** An object that explains something, and is sometimes sent empty where there is none. */
const orNone = <T>(reader: Reader<T>): Reader<T | undefined> =>
  orUnreadable((value, at) => (Object.keys(map(value, at)).length ? reader(value, at) : undefined), undefined)

const isOne: Reader<boolean> = (value, at) => whole(value, at) === 1

const payoutModality = oneOf(
  {BANK_ACCOUNT: 'bankAccount', MOBILE_WALLET: 'mobileWallet', CASH_PICKUP: 'cashPickup'},
  'bankAccount',
)

const fieldValue = record({key: text, value: words})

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
  label: words,
  tipo: fieldType,
  key: words,
  help_text: words,
  validaciones: record({
    mandatorio: or(whole, 0),
    min_length: or(whole, 0),
    max_length: or(whole, 0),
    valores_permitidos: wholeList(fieldValue),
    activo: or(whole, 1),
    largo_dinamico: or(list(record({key: text, max_length: whole, min_length: whole})), undefined),
  }),
  tooltip: orNone(record({titulo: words, bajada: words, url_imagen: words})),
  tooltip_usa: orNone(record({titulo: words, subtitulo: words, pie: words, bullets: list(text), url_imagen: words})),
})

/** Fields that are switched off do not exist for the app. */
const formFields: Reader<Read<typeof formField>[]> = (value, at) =>
  wholeList(formField)(value, at).filter(field => field.validaciones.activo !== 0)
/** Only what a bank wants to know has the long help. */
const plainFields: Reader<Read<typeof formField>[]> = (value, at) =>
  formFields(value, at).map(field => ({...field, tooltip_usa: undefined}))

export const destinationOption = record({
  pais_destino_modalidad_destino_moneda_destino: text,
  label_pais: words,
  logo: words,
  moneda_destino: text,
  pais_destino: text,
  modalidad_destino: payoutModality,
  label_modalidad: words,
  montos_fijos: list(whole),
  estado: oneOf({ACTIVA: 'enabled', INACTIVA: 'disabled', ELIMINADA: 'deleted'}, 'enabled'),
  monto_minimo: whole,
  monto_maximo: whole,
  formulario_destinatario: record({PERSONAL: plainFields, DIRECCION: plainFields, BANCARIO: formFields}),
  sla_label: words,
  sla_detalle: orNone(record({bancos: list(record({banco: text, sla: words})), boton: words})),
  /** Its place among what is suggested. */
  sugerido: or(whole, undefined),
  resumen_formulario: orNone(
    record({
      resumen_titulo: words,
      texto_boton: words,
      activo: isOne,
      resumen_datos: list(record({titulo: words, campos: list(text)})),
      resumen_compartir: record({mensaje_texto: words, es_exportable: isOne}),
    }),
  ),
  banner: orNone(
    record({mensaje: words, icono: words, half_modal: record({titulo: words, bajada: words, url_imagen: words})}),
  ),
})

const stepColour: Reader<TrackingStatusColor> = (value, at) => TrackingStatusColor[or(whole, -1)(value, at)] ?? 'grey'

export const transfer = record({
  pais_destino_modalidad_destino_moneda_destino: text,
  transaccion_id: text,
  destinatario_id: words,
  estado_remesa: oneOf(
    {'EN PROCESO': 'inProgress', 'EN CAMINO': 'onTheWay', ANULADA: 'cancelled', EXITOSA: 'successful'},
    'inProgress',
  ),
  estado_remesa_codigo: oneOf({0: 'gray', 1: 'blue', 2: 'green', 3: 'red'}, 'gray'),
  monto: text,
  monto_destino: words,
  fecha_transaccion: whole,
  nombre_destinatario: words,
  apellido_destinatario: words,
  modalidad_destino: words,
  body_tracking: record({
    estados: list(
      record({
        estado_titulo: words,
        estado_sub_titulo: words,
        estado_fecha: or(whole, 0),
        status: stepColour,
        tarjeta_informativa: orNone(
          record({
            titulo: words,
            cuerpo: words,
            half: record({
              icono: words,
              titulo: words,
              subtitulo: words,
              cuerpo: words,
              label_cta: words,
              editar_destinatario: or(flag, false),
            }),
          }),
        ),
      }),
    ),
  }),
  body_voucher: record({
    mensaje_estado: words,
    resumen_transferencia: record({
      moneda_destino: words,
      canidad_a_convertir: words,
      monto_destino: words,
      comision_envio: words,
    }),
    datos_destinatario: record({
      nombre_destinatario: words,
      apellido_destinatario: words,
      numero_documento_identidad: words,
      tipo_documento_identidad: words,
      fecha_transaccion: or(whole, 0),
      pais_destino: words,
      codigo_transaccion: words,
      modalidad_destino: words,
    }),
  }),
})

export const simulation = record({
  simulacion_id: text,
  monto: text,
  comision: words,
  cantidad_a_convertir: text,
  tipo_cambio: text,
  monto_recibe: text,
  moneda_destino: text,
  descuento: words,
})

/** The documents to accept, and which version of each. */
export const termsVersions = record({
  tyc_remitee: words,
  tyc_orvel: words,
  pp_remitee: words,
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
