import {TrackingStatusColor, ValidationType} from '@/values/enumerations'
import {
  flag,
  list,
  nonEmptyText,
  notEmpty,
  optional,
  or,
  orUnreadable,
  record,
  strictList,
  text,
  textOrEmpty,
  UnreadableRecord,
  whole,
  type Read,
  type Reader,
} from '@/values/records'

/* Records of recipients, destinations and transfers, as the back end sends them. */

/** Reads one of a few words. Any other word counts as the fallback. */
const oneOf =
  <const Member extends string>(members: Record<string, Member>, fallback: Member): Reader<Member> =>
  (value, at) =>
    members[text(value, at).toUpperCase()] ?? fallback

/** Reads a missing object as an empty one, for objects whose keys are all optional. */
const orWithoutKeys =
  <T>(reader: Reader<T>): Reader<T> =>
  (value, at) =>
    reader(value ?? {}, at)

/** Reads an empty object as a missing one, for objects that only explain something. */
const orNone = <T>(reader: Reader<T>): Reader<T | undefined> => optional(notEmpty(reader))

const orEmpty = <T>(reader: Reader<T[]>): Reader<T[]> => or(reader, [])

const isOne: Reader<boolean> = (value, at) => whole(value, at) === 1

const payoutModality = oneOf(
  {BANK_ACCOUNT: 'bankAccount', MOBILE_WALLET: 'mobileWallet', CASH_PICKUP: 'cashPickup'},
  'bankAccount',
)

/** A field that the user left empty may come back without its value. */
const savedValue = record({key: text, value: or(text, '')})
const savedValues = orEmpty(strictList(savedValue))

const savedRecipient = record({
  pais_destino_modalidad_destino_moneda_destino: text,
  destinatario_id: text,
  nombre_destinatario: or(text, ''),
  apellido_destinatario: or(text, ''),
  moneda_destino: or(text, ''),
  modalidad_destinatario: optional(payoutModality),
  // Required, because the order of a transfer contains all of these values.
  datos_formulario: record({personales: savedValues, direccion: savedValues, bancario: savedValues}),
})

/** The keys of the name in a recipient's form. */
export const nameKeys = {firstName: 'Cdtr.StrdNm.FirstNm', lastName: 'Cdtr.StrdNm.LastNm'}

/**
 * Reads a recipient. If the record leaves out the name, it is taken from the form's data, because the user has to see
 * whom they pay.
 */
export const recipient: Reader<Read<typeof savedRecipient>> = (value, at) => {
  const saved = savedRecipient(value, at)
  const typed = (name: string) => saved.datos_formulario.personales.find(({key}) => key === name)?.value ?? ''
  return {
    ...saved,
    nombre_destinatario: saved.nombre_destinatario || typed(nameKeys.firstName),
    apellido_destinatario: saved.apellido_destinatario || typed(nameKeys.lastName),
  }
}

const fieldTypes = ['none', ...ValidationType] as const
const fieldType: Reader<(typeof fieldTypes)[number]> = (value, at) => {
  const code = text(value, at)
  return (/^00\d$/.test(code) && fieldTypes[Number(code)]) || 'none'
}

const codeAndLabel = record({key: text, value: optional(text)})
/** An option of a field. A missing label is replaced by the code. */
const allowedValue: Reader<{key: string; value: string}> = (value, at) => {
  const {key, value: label = key} = codeAndLabel(value, at)
  return {key, value: label}
}

const formField = record({
  label: textOrEmpty,
  tipo: or(fieldType, 'none'),
  key: or(text, ''),
  help_text: textOrEmpty,
  validaciones: orWithoutKeys(
    record({
      mandatorio: or(whole, 0),
      min_length: or(whole, 0),
      max_length: or(whole, 0),
      valores_permitidos: orEmpty(list(allowedValue)),
      activo: or(whole, 1),
      largo_dinamico: or(strictList(record({key: text, max_length: whole, min_length: whole})), undefined),
    }),
  ),
  tooltip: orNone(record({titulo: textOrEmpty, bajada: textOrEmpty, url_imagen: textOrEmpty})),
  tooltip_usa: orNone(
    record({
      titulo: textOrEmpty,
      subtitulo: textOrEmpty,
      pie: textOrEmpty,
      bullets: orEmpty(list(text)),
      url_imagen: textOrEmpty,
    }),
  ),
})

const allFormFields = orEmpty(strictList(formField))

/** Reads the fields of a form without those that are disabled. */
const formFields: Reader<Read<typeof formField>[]> = (value, at) =>
  allFormFields(value, at).filter(field => field.validaciones.activo !== 0)
/** Only bank data have `tooltip_usa`. */
const plainFields: Reader<Read<typeof formField>[]> = (value, at) =>
  formFields(value, at).map(field => ({...field, tooltip_usa: undefined}))

export const destinationOption = record({
  pais_destino_modalidad_destino_moneda_destino: text,
  label_pais: or(text, ''),
  logo: textOrEmpty,
  moneda_destino: text,
  pais_destino: text,
  modalidad_destino: payoutModality,
  label_modalidad: textOrEmpty,
  montos_fijos: orEmpty(list(whole)),
  // The app only requests active destinations.
  estado: or(oneOf({ACTIVA: 'enabled', INACTIVA: 'disabled', ELIMINADA: 'deleted'}, 'enabled'), 'enabled'),
  monto_minimo: optional(whole),
  monto_maximo: optional(whole),
  formulario_destinatario: record({PERSONAL: plainFields, DIRECCION: plainFields, BANCARIO: formFields}),
  sla_label: textOrEmpty,
  sla_detalle: orNone(record({bancos: orEmpty(list(record({banco: text, sla: textOrEmpty}))), boton: textOrEmpty})),
  /** The position among the suggested destinations. */
  sugerido: optional(whole),
  resumen_formulario: orNone(
    record({
      resumen_titulo: textOrEmpty,
      texto_boton: textOrEmpty,
      activo: isOne,
      resumen_datos: list(record({titulo: or(text, ''), campos: list(text)})),
      resumen_compartir: record({mensaje_texto: or(text, ''), es_exportable: isOne}),
    }),
  ),
  banner: orNone(
    record({
      mensaje: textOrEmpty,
      icono: textOrEmpty,
      half_modal: record({titulo: textOrEmpty, bajada: textOrEmpty, url_imagen: textOrEmpty}),
    }),
  ),
})

const stepColour: Reader<TrackingStatusColor> = (value, at) => TrackingStatusColor[or(whole, -1)(value, at)] ?? 'grey'

const trackingStep = record({
  estado_titulo: textOrEmpty,
  estado_sub_titulo: textOrEmpty,
  estado_fecha: or(whole, 0),
  status: stepColour,
  tarjeta_informativa: orNone(
    record({
      titulo: textOrEmpty,
      cuerpo: textOrEmpty,
      half: record({
        icono: textOrEmpty,
        titulo: textOrEmpty,
        subtitulo: textOrEmpty,
        cuerpo: textOrEmpty,
        label_cta: textOrEmpty,
        editar_destinatario: or(flag, false),
      }),
    }),
  ),
})

const transferState = oneOf(
  {'EN PROCESO': 'inProgress', 'EN CAMINO': 'onTheWay', ANULADA: 'cancelled', EXITOSA: 'successful'},
  'inProgress',
)

export const transfer = record({
  pais_destino_modalidad_destino_moneda_destino: text,
  transaccion_id: text,
  destinatario_id: or(text, ''),
  estado_remesa: optional((value, at) => transferState(nonEmptyText(value, at), at)),
  estado_remesa_codigo: optional(oneOf({0: 'gray', 1: 'blue', 2: 'green', 3: 'red'}, 'gray')),
  monto: optional(nonEmptyText),
  monto_destino: optional(nonEmptyText),
  fecha_transaccion: optional(whole),
  nombre_destinatario: textOrEmpty,
  apellido_destinatario: textOrEmpty,
  modalidad_destino: textOrEmpty,
  body_tracking: orWithoutKeys(record({estados: orUnreadable(list(trackingStep), [])})),
  body_voucher: orWithoutKeys(
    record({
      mensaje_estado: textOrEmpty,
      resumen_transferencia: orWithoutKeys(
        record({
          moneda_destino: textOrEmpty,
          canidad_a_convertir: optional(nonEmptyText),
          monto_destino: optional(nonEmptyText),
          comision_envio: optional(nonEmptyText),
        }),
      ),
      datos_destinatario: orWithoutKeys(
        record({
          nombre_destinatario: textOrEmpty,
          apellido_destinatario: textOrEmpty,
          numero_documento_identidad: optional(nonEmptyText),
          tipo_documento_identidad: textOrEmpty,
          fecha_transaccion: optional(whole),
          pais_destino: optional(nonEmptyText),
          codigo_transaccion: optional(nonEmptyText),
          modalidad_destino: optional(nonEmptyText),
        }),
      ),
    }),
  ),
})

/** The price, for example "50.000". */
const pesosText: Reader<string> = (value, at) => {
  const pesos = text(value, at)
  if (!/^[1-9](\d*|\d{0,2}(\.\d{3})+)$/.test(pesos)) throw new UnreadableRecord(`${at}: pesos expected`)
  return pesos
}

export const simulation = record({
  simulacion_id: text,
  monto: pesosText,
  comision: optional(text),
  cantidad_a_convertir: text,
  tipo_cambio: text,
  monto_recibe: text,
  moneda_destino: text,
  descuento: or(text, ''),
})

/** The addresses and versions of the terms. */
export const termsVersions = orWithoutKeys(
  record({
    tyc_remitee: or(text, ''),
    tyc_orvel: or(text, ''),
    pp_remitee: or(text, ''),
    version_tyc_remesas_remitee: or(whole, 0),
    version_tyc_remesas_orvel: or(whole, 0),
    version_pp_remesas_remitee: or(whole, 0),
  }),
)

export type Recipient = Read<typeof recipient>
export type RecipientFormData = Recipient['datos_formulario']
export type AllowedValue = Read<typeof allowedValue>
export type FormFieldSpec = Read<typeof formField>
export type DestinationOption = Read<typeof destinationOption>
export type Simulation = Read<typeof simulation>
export type Transfer = Read<typeof transfer>
export type TrackingStep = Transfer['body_tracking']['estados'][number]
export type TermsVersions = Read<typeof termsVersions>

type HasDestination = {pais_destino_modalidad_destino_moneda_destino: string}

/** Returns the id of a destination: country, kind of payout and currency. */
export const destinationKey = (one: HasDestination) => one.pais_destino_modalidad_destino_moneda_destino

/** Returns when the money was sent, in seconds since 1970. */
export const sentAt = ({fecha_transaccion, body_voucher}: Transfer) =>
  fecha_transaccion ?? body_voucher.datos_destinatario.fecha_transaccion
