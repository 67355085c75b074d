/*
 * Builds the catalogue of countries that money can be sent to, with the limits, texts and
 * recipient form of each. Small helpers make form fields from a few arguments, and destination()
 * joins them into the record that goes to the app. The catalogue is built once, when the module
 * loads, and field groups such as the names and the address are the same objects in several
 * destinations, so a change to one at run time would show in others. Quotes and recipients look
 * their destination up by its composite id and check amounts and answers against it.
 */
import {link, picture} from '../server/links'

/**
 * Derived from what field() returns, so a change of that object changes the forms and the
 * completeness check in recipients.ts with it.
 */
type Field = ReturnType<typeof field>
type FieldOptions = {
  /**
   * The least number of characters, 2 if omitted. For fields with a list of allowed values the
   * backend checks membership in that list and not the length.
   */
  min?: number
  max?: number
  help?: string
  /**
   * An optional field may stay empty, but once it is filled in, its value must still reach the
   * minimum length.
   */
  optional?: boolean
  /** The options' codes with their labels. */
  allowed?: Record<string, string>
  /** The allowed length of the number, by the document type's code. */
  lengths?: Record<string, [min: number, max: number]>
  tooltip?: {titulo: string; bajada: string; url_imagen: string}
  tooltip_usa?: {titulo: string; subtitulo: string; pie: string; bullets: string[]; url_imagen: string}
}

/**
 * Choice and free text share the code '000'. What tells them apart is valores_permitidos, which
 * has entries for a choice and is empty for free text.
 */
const kinds = {
  choice: '000',
  free: '000',
  letters: '001',
  digits: '002',
  lettersAndDigits: '003',
  mail: '004',
  phone: '005',
  venezuelanId: '006',
}

/**
 * Turns the short options into the app's field record. The key matters most: stored answers are
 * found by it, so renaming one orphans the answers that recipients already have. Allowed values
 * change from a map to a list, so {SVGS: 'Cuenta de ahorro'} becomes [{key: 'SVGS', value: 'Cuenta
 * de ahorro'}]. Dynamic lengths and tooltips are spread in conditionally, which leaves their
 * properties out altogether when they aren't given.
 */
function field(key: string, label: string, kind: keyof typeof kinds, options: FieldOptions = {}) {
  const {min = 2, max = 40, help = '', optional = false, allowed = {}, lengths, tooltip, tooltip_usa} = options
  return {
    nombre_campo: key,
    label,
    tipo: kinds[kind],
    key,
    descripcion: '',
    help_text: help,
    validaciones: {
      mandatorio: optional ? 0 : 1,
      min_length: min,
      max_length: max,
      valores_permitidos: Object.entries(allowed).map(([code, value]) => ({key: code, value})),
      activo: 1,
      ...(lengths && {
        largo_dinamico: Object.entries(lengths).map(([type, [min_length, max_length]]) => ({
          key: type,
          min_length,
          max_length,
        })),
      }),
    },
    ...(tooltip && {tooltip}),
    ...(tooltip_usa && {tooltip_usa}),
  }
}

const name = [field('Cdtr.StrdNm.FirstNm', 'Nombre', 'letters'), field('Cdtr.StrdNm.LastNm', 'Apellido', 'letters')]

/**
 * One table feeds two fields: {DNI: ['DNI', 8, 8]} yields the option DNI in the choice and a
 * dynamic length of 8 to 8 for the number. The general minimum of 5 has to be no higher than the
 * minimum of any type, because the completeness check in recipients.ts applies it whatever the
 * type. Bolivia's CI, which starts at 5, is the tightest case.
 */
const documents = (types: Record<string, [label: string, min: number, max: number]>) => [
  field('Cdtr.Id.PrvtId.Othr.SchmeNm.Cd', 'Tipo de documento', 'choice', {
    min: 1,
    allowed: Object.fromEntries(Object.entries(types).map(([code, [label]]) => [code, label])),
  }),
  field('Cdtr.Id.PrvtId.Othr.Id', 'Número de documento', 'lettersAndDigits', {
    min: 5,
    max: 15,
    lengths: Object.fromEntries(Object.entries(types).map(([code, [, min, max]]) => [code, [min, max]])),
  }),
]

/**
 * The example number appears in the help text alone and validates nothing. The mail address is the
 * one optional field in this catalogue.
 */
const contact = (example: string) => [
  field('Cdtr.CtctDtls.PhneNb', 'Teléfono', 'phone', {min: 9, max: 16, help: `Con código de país: ${example}`}),
  field('Cdtr.CtctDtls.EmailAdr', 'Correo electrónico', 'mail', {
    max: 60,
    optional: true,
    help: 'Le avisaremos cuando el dinero llegue',
  }),
]

/**
 * Destinations use this array itself, or spread it to append a field as the United States do with
 * the postal code. Pushing to it would change the form of several countries.
 */
const address = [
  field('Cdtr.PstlAdr.TwnNm', 'Ciudad', 'letters'),
  field('Cdtr.PstlAdr.StrtNm', 'Dirección', 'free', {min: 4, max: 60}),
]

/**
 * The map goes from the code that is stored with the recipient to the name that is shown.
 */
const bank = (banks: Record<string, string>) =>
  field('CdtrAgt.FinInstnId.BICFI', 'Banco', 'choice', {min: 1, allowed: banks})

/**
 * An argument replaces both default options, it isn't merged with them. The codes stay the same
 * for the United States, just with other labels and in another order.
 */
const accountType = (allowed: Record<string, string> = {SVGS: 'Cuenta de ahorro', CACC: 'Cuenta corriente'}) =>
  field('CdtrAcct.Tp.Cd', 'Tipo de cuenta', 'choice', {min: 1, allowed})

/**
 * The same number serves as minimum and maximum, which asks for an exact length. The tooltip
 * states that number next to the example, so the two have to agree: CCI has 20 and an example of
 * 20 digits. A label that starts with N is taken for "Número de cuenta" and gives "el número",
 * while others are quoted, as in "el CCI". The field's key is also the one that recipients.ts
 * looks up to reject repeated digits.
 */
const account = (label: string, kind: 'digits' | 'lettersAndDigits', digits: number, example: string) =>
  field('CdtrAcct.Id.Othr.Id', label, kind, {
    min: digits,
    max: digits,
    tooltip: {
      titulo: `¿Dónde encuentro ${label.startsWith('N') ? 'el número' : `el ${label}`}?`,
      bajada: `Está en la cartola o en la app del banco de tu destinatario. Tiene ${digits} caracteres, por ejemplo ${example}.`,
      url_imagen: picture('landmark'),
    },
  })

/**
 * The keys become part of a destination's id, so renaming one would break the link to recipients
 * stored under the old id.
 */
const modalities = {
  BANK_ACCOUNT: 'Cuenta bancaria',
  CASH_PICKUP: 'Retiro en efectivo',
  MOBILE_WALLET: 'Billetera digital',
}
type Modality = keyof typeof modalities

/**
 * Recipients keep their answers under personales, direccion and bancario, which recipients.ts maps
 * to these three names. An empty list means that the group asks for nothing.
 */
type Form = {PERSONAL: Field[]; DIRECCION: Field[]; BANCARIO: Field[]}

type Country = {
  name: string
  currency: string
  modality: Modality
  form: Form
  /** The text for the delivery time. */
  speed?: string
  /**
   * ELIMINADA keeps the entry in the catalogue, where findDestination still resolves it, but
   * simulate declines to quote it.
   */
  estado?: 'ACTIVA' | 'INACTIVA' | 'ELIMINADA'
  /**
   * The values given are 1, 2 and 3. A 0 would be dropped like a missing value, because the
   * property is added on truthiness.
   */
  suggested?: number
  /**
   * In pesos and compared with the whole price, fee included. If omitted, the limits are 5000 and
   * 1,500,000.
   */
  least?: number
  most?: number
  /**
   * These aren't pesos in Venezuela's case: its 20 would lie far below the minimum of 5000.
   */
  fixedAmounts?: number[]
  /**
   * Delivery times by the bank's displayed name, not by the code used in the form. They are free
   * text, so an entry such as "Otros bancos" is possible, and a renamed bank has to be changed in
   * both places.
   */
  banks?: Record<string, string>
  banner?: object
}

/**
 * Builds the wire record. The id joins country, modality and currency, so Colombia has
 * COL_BANK_ACCOUNT_COP and COL_CASH_PICKUP_COP. The modality contains an underscore itself, so the
 * id can be compared but not split at underscores into its parts. No two entries may share the
 * three values, since a lookup stops at the first match.
 */
function destination(country: string, {name: label_pais, currency, modality, form, ...more}: Country) {
  const {estado = 'ACTIVA', least = 5000, most = 1_500_000, fixedAmounts = [], speed = 'Llega en minutos'} = more
  // Titles for the summary of the needed data, in the order shown. Groups without fields are
  // filtered out below, so cash pickup in Colombia lists two groups and in Venezuela one. The
  // labels come from the form itself, which keeps summary and form in step.
  const groups = [
    {titulo: 'Datos personales', campos: form.PERSONAL},
    {titulo: 'Dirección', campos: form.DIRECCION},
    {titulo: 'Datos bancarios', campos: form.BANCARIO},
  ]
  return {
    pais_destino_modalidad_destino_moneda_destino: `${country}_${modality}_${currency}`,
    label_pais,
    logo: link(`/resources/banderas/${country}.svg`),
    tipo_remesa: 'P2P',
    moneda_origen: 'CLP',
    moneda_destino: currency,
    pais_destino: country,
    modalidad_destino: modality,
    label_modalidad: modalities[modality],
    montos_fijos: fixedAmounts,
    estado,
    monto_minimo: least,
    monto_maximo: most,
    formulario_destinatario: form,
    sla_label: speed,
    ...(more.banks && {
      sla_detalle: {
        boton: 'Ver por banco',
        bancos: Object.entries(more.banks).map(([banco, sla]) => ({banco, sla})),
      },
    }),
    ...(more.suggested && {sugerido: more.suggested}),
    resumen_formulario: {
      resumen_titulo: 'Pídele estos datos a tu destinatario',
      texto_boton: '¿Qué datos necesito?',
      activo: 1,
      resumen_datos: groups
        .filter(({campos}) => campos.length)
        .map(({titulo, campos}) => ({titulo, campos: campos.map(({label}) => label)})),
      resumen_compartir: {
        mensaje_texto: `Hola, para enviarte dinero a ${label_pais} necesito estos datos:`,
        es_exportable: 1,
      },
    },
    banner: more.banner ?? {},
  }
}

export type Destination = ReturnType<typeof destination>

const peru = documents({DNI: ['DNI', 8, 8], CE: ['Carné de extranjería', 9, 12], PAS: ['Pasaporte', 6, 12]})
/**
 * Both Colombian destinations use these same field objects, so a changed document rule applies to
 * bank accounts and cash pickup alike.
 */
const colombia = documents({CC: ['Cédula de ciudadanía', 6, 10], CE: ['Cédula de extranjería', 6, 12]})

/**
 * Takes the country's displayed name, not its code, because it goes straight into a sentence.
 */
const cash = (country: string) => ({
  mensaje: 'Tu destinatario retira el dinero con su documento',
  icono: picture('hand-coins'),
  half_modal: {
    titulo: 'Retiro en efectivo',
    bajada: `Tu destinatario puede retirar en más de 500 puntos de ${country}. Necesita su documento de identidad y el código de la transferencia, que verás en el comprobante.`,
    url_imagen: picture('hand-coins'),
  },
})

/** The destinations, with the form for their recipients. */
export const destinations: Destination[] = [
  destination('PER', {
    name: 'Perú',
    currency: 'PEN',
    modality: 'BANK_ACCOUNT',
    suggested: 1,
    form: {
      PERSONAL: [...name, ...peru, ...contact('+51987654321')],
      DIRECCION: address,
      BANCARIO: [
        bank({
          ANDIPEPL: 'Banco Andino',
          CAPIPEPL: 'Banco Capital del Perú',
          SURPPEPL: 'Banco del Sur',
          COSTPEPL: 'Banco de la Costa',
          INTIPEPL: 'Caja Inti',
          MISTPEPL: 'Caja Misti Ahorros',
          PACIPEPL: 'Pacífico Ahorro y Crédito',
        }),
        accountType(),
        account('CCI', 'digits', 20, '00219100123456789012'),
      ],
    },
    banks: {
      'Banco Andino': 'En minutos',
      'Banco Capital del Perú': 'En minutos',
      'Banco del Sur': 'El mismo día, hasta las 16:00',
      'Otros bancos': 'Hasta 1 día hábil',
    },
  }),
  destination('COL', {
    name: 'Colombia',
    currency: 'COP',
    modality: 'BANK_ACCOUNT',
    suggested: 2,
    speed: 'Llega el mismo día hábil',
    form: {
      PERSONAL: [...name, ...colombia, ...contact('+573001234567')],
      DIRECCION: address,
      BANCARIO: [
        bank({CAFECOBB: 'Banco Cafetero del Valle', BOGOCOBB: 'Banco Sabana', MEDECOBB: 'Banco Aburrá'}),
        accountType(),
        account('Número de cuenta', 'digits', 11, '12345678901'),
      ],
    },
  }),
  destination('COL', {
    name: 'Colombia',
    currency: 'COP',
    modality: 'CASH_PICKUP',
    form: {PERSONAL: [...name, ...colombia, ...contact('+573001234567')], DIRECCION: address, BANCARIO: []},
    banner: cash('Colombia'),
  }),
  destination('VEN', {
    name: 'Venezuela',
    currency: 'USD',
    modality: 'CASH_PICKUP',
    suggested: 3,
    speed: 'Disponible para retiro en 1 hora',
    fixedAmounts: [20, 50, 100, 150, 200],
    form: {
      PERSONAL: [
        ...name,
        field('Cdtr.Id.PrvtId.Othr.Id', 'Cédula', 'venezuelanId', {min: 6, max: 8, help: 'Por ejemplo V12345678'}),
        ...contact('+584121234567'),
      ],
      DIRECCION: [],
      BANCARIO: [],
    },
    banner: cash('Venezuela'),
  }),
  destination('ARG', {
    name: 'Argentina',
    currency: 'ARS',
    modality: 'BANK_ACCOUNT',
    form: {
      PERSONAL: [...name, ...documents({DNI: ['DNI', 7, 8]}), ...contact('+5491123456789')],
      DIRECCION: address,
      BANCARIO: [account('CBU o CVU', 'digits', 22, '0110012330001234567890')],
    },
  }),
  destination('BOL', {
    name: 'Bolivia',
    currency: 'BOB',
    modality: 'CASH_PICKUP',
    form: {
      PERSONAL: [...name, ...documents({CI: ['Cédula de identidad', 5, 10]}), ...contact('+59171234567')],
      DIRECCION: address,
      BANCARIO: [],
    },
    banner: cash('Bolivia'),
  }),
  destination('ESP', {
    name: 'España',
    currency: 'EUR',
    modality: 'BANK_ACCOUNT',
    speed: 'Llega en 1 día hábil',
    least: 10_000,
    form: {
      PERSONAL: [...name, ...documents({NIF: ['DNI', 9, 9], NIE: ['NIE', 9, 9], PAS: ['Pasaporte', 6, 12]})],
      DIRECCION: address,
      BANCARIO: [account('IBAN', 'lettersAndDigits', 24, 'ES9121000418450200051332')],
    },
  }),
  destination('USA', {
    name: 'Estados Unidos',
    currency: 'USD',
    modality: 'BANK_ACCOUNT',
    speed: 'Llega en 1 a 2 días hábiles',
    least: 10_000,
    form: {
      PERSONAL: [...name, ...contact('+13051234567')],
      DIRECCION: [...address, field('Cdtr.PstlAdr.PstCd', 'Código postal', 'digits', {min: 5, max: 5})],
      BANCARIO: [
        accountType({CACC: 'Checking', SVGS: 'Savings'}),
        field('CdtrAgt.FinInstnId.ClrSysMmbId.MmbId', 'Routing number', 'digits', {
          min: 9,
          max: 9,
          tooltip: {titulo: 'Routing number', bajada: 'Identifica al banco.', url_imagen: picture('landmark')},
          tooltip_usa: {
            titulo: '¿Qué es el routing number?',
            subtitulo: 'Son 9 dígitos que identifican al banco de tu destinatario. Los encuentras:',
            bullets: ['En la app del banco, junto al número de cuenta', 'Abajo a la izquierda en un cheque'],
            pie: 'Usa el que dice ACH: el de wire transfer es otro.',
            url_imagen: picture('landmark'),
          },
        }),
        field('CdtrAcct.Id.Othr.Id', 'Número de cuenta', 'digits', {min: 6, max: 17}),
      ],
    },
  }),
  destination('MEX', {
    name: 'México',
    currency: 'MXN',
    modality: 'BANK_ACCOUNT',
    form: {
      PERSONAL: [...name, ...contact('+525512345678')],
      DIRECCION: address,
      BANCARIO: [account('CLABE', 'digits', 18, '032180000118359719')],
    },
  }),
  destination('HTI', {
    name: 'Haití',
    currency: 'HTG',
    modality: 'MOBILE_WALLET',
    form: {PERSONAL: [...name, ...contact('+50934123456')], DIRECCION: [], BANCARIO: []},
  }),
  destination('DOM', {
    name: 'República Dominicana',
    currency: 'DOP',
    modality: 'CASH_PICKUP',
    estado: 'ELIMINADA',
    form: {PERSONAL: [...name, ...contact('+18091234567')], DIRECCION: [], BANCARIO: []},
  }),
]

/**
 * Gives undefined for an unknown id, which callers must handle before they read limits or the
 * form.
 */
export const findDestination = (id: string) =>
  destinations.find(option => option.pais_destino_modalidad_destino_moneda_destino === id)
