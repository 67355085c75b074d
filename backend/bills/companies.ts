/*
 * Holds the catalogue of companies whose bills can be paid, and turns its entries into what the
 * app shows. The table lists names by category; `companies` flattens it once, when the module
 * loads, and numbers the entries by position. Everything else looks companies up in that list by
 * id or by name. A company's kind of identifier selects the texts and limits of the input field,
 * and its habit makes lookups or payments behave differently elsewhere.
 */
import {link} from '../server/links'

/** The identifiers that companies use for their customers, with the texts and limits of the app's form. */
const identifiers = {
  customer: {
    name: 'NRO_CLIENTE',
    label: 'Número de cliente',
    help: 'Lo encuentras arriba a la derecha en tu boleta.',
    type: 'IMP',
    length: [6, 9],
  },
  phone: {
    name: 'TELEFONO',
    label: 'Número de teléfono',
    help: 'Los 9 dígitos de la línea que quieres pagar.',
    type: 'IMP',
    length: [9, 9],
  },
  contract: {
    name: 'CONTRATO',
    label: 'Número de contrato',
    help: 'Letras y números, tal como aparecen en tu contrato.',
    type: 'ALF',
    length: [6, 12],
  },
  rut: {
    name: 'DOCUMENT',
    label: 'RUT del titular',
    help: 'Escribe el RUT sin puntos ni guion.',
    type: 'ALF',
    length: [8, 9],
  },
} as const

/**
 * `getDebt` acts on 'slow' and 'down', and payments on 'slow', 'silent' and 'refuses'. A company
 * without a habit answers at once and confirms immediately.
 */
type Habit =
  /** Responds slowly, and confirms payments after a minute. */
  | 'slow'
  /** Refuses every payment. */
  | 'refuses'
  /** Takes the money and never confirms it. */
  | 'silent'
  /** Can't be reached. */
  | 'down'

export interface Company {
  /**
   * Made from the position in the table, such as CL-S-00001 for the first company.
   */
  id: string
  name: string
  category: string
  /**
   * Empty when the category has no subcategories; the catalogue then shows `null`.
   */
  subcategory: string
  /**
   * Besides the form's texts, this decides how an identifier is checked and whether a search by
   * RUT can find the company.
   */
  identifier: keyof typeof identifiers
  /** The usual amount of a month, in pesos. */
  usual: number
  /**
   * Left out for companies that work normally.
   */
  habit?: Habit
}

/**
 * A plain name, or a name with its habit.
 */
type Line = string | [name: string, habit: Habit]

/**
 * The order matters, because ids are counted through the whole table: water has seven companies,
 * so Energía del Maipo is CL-S-00008. An entry added in the middle shifts all later ids, and with
 * them the account keys and the debts hashed from them. Adding at the very end keeps existing ids.
 * Category names must be unique, since `iconOf` finds the icon by name.
 */
const categories: [
  name: string,
  icon: string,
  identifier: Company['identifier'],
  usual: number,
  companies: Line[] | Record<string, Line[]>,
][] = [
  [
    'Agua',
    'droplet',
    'customer',
    18_400,
    [
      'Aguas Andinas',
      'Aguas Cordillera',
      'Aguas del Litoral',
      'Sanitaria Valle Central',
      'Sanitaria Norte Grande',
      'Cooperativa Agua Clara',
      'Aguas Bahía Sur',
    ],
  ],
  [
    'Luz',
    'zap',
    'customer',
    36_900,
    [
      'Energía del Maipo',
      'Eléctrica Puerto Nuevo',
      'Luz del Valle',
      'Eléctrica Austral Sur',
      'Cooperativa Eléctrica Los Robles',
      'Distribuidora Luz Norte',
      'Energía Río Claro',
    ],
  ],
  [
    'Gas',
    'flame',
    'customer',
    27_300,
    ['Gas Cordillera', 'Gas del Puerto', 'Gas Llama Azul', 'Gas Valle Hermoso', 'Gas Magallánico'],
  ],
  [
    'Internet y televisión',
    'wifi',
    'contract',
    24_990,
    [
      'Red Nativa',
      ['Fibra Austral', 'slow'],
      'Conecta Hogar',
      'TV Cable Pacífico',
      ['Satélite Andes', 'silent'],
      'Fibra Rural del Sur',
      'Banda Ancha Limarí',
    ],
  ],
  [
    'Telefonía',
    'smartphone',
    'phone',
    14_990,
    ['Móvil Copihue', ['Telefonía Sur Andina', 'down'], 'Línea Directa', 'Chile Móvil Plus', 'Celular Mapocho'],
  ],
  [
    'Autopistas',
    'route',
    'rut',
    12_700,
    [
      'Autopista Costanera Capital',
      'Autopista del Poniente',
      'Autopista Valle Norte',
      'Ruta Precordillera',
      'Túnel San Lorenzo',
      'Acceso Aeropuerto',
      'Ruta Litoral Central',
      'Pago Total TAG',
    ],
  ],
  [
    'Seguros',
    'shield_check',
    'contract',
    21_500,
    ['Seguros Alerce', ['Seguros El Roble', 'refuses'], 'Vida Protegida', 'Auto Seguro Chile', 'Seguros Hogar Feliz'],
  ],
  [
    'Educación',
    'graduation_cap',
    'rut',
    186_000,
    ['Colegio Los Arrayanes', 'Instituto Técnico del Sur', 'Universidad Valle Central', 'Jardín Semillita'],
  ],
  [
    'Créditos y tarjetas',
    'credit_card',
    'rut',
    64_800,
    ['Tarjeta Plaza Sur', 'Caja Cordillera', 'Crédito Cercano', 'Tarjeta Multihogar', 'Cooperativa Ahorro Unido'],
  ],
  [
    'Otros',
    'layout_grid',
    'contract',
    31_200,
    {
      'Gastos comunes': ['Administra Edificios', 'Comunidad en Línea', 'Condominios Vista Mar'],
      'Alarmas y seguridad': ['Alarma Segura', 'Vigila 24'],
      'Clubes y gimnasios': ['Gimnasio Pulso', 'Club Andino Sur'],
      'Parques y cementerios': ['Parque del Recuerdo Eterno', 'Parque Las Flores'],
      Municipalidades: ['Aseo Domiciliario Santiago', 'Permiso de Circulación Ñuñoa'],
    },
  ],
]

export const companies: Company[] = categories
  .flatMap(([category, , identifier, usual, lines]) => {
    // A plain list becomes one group with an empty name, so both forms take the same path. The
    // groups keep the order in which they are written, which the numbering relies on.
    const groups = Array.isArray(lines) ? {'': lines} : lines
    return Object.entries(groups).flatMap(([subcategory, names]) =>
      names.map(line => {
        // A plain name is wrapped in a list of one, which leaves `habit` undefined.
        const [name, habit] = typeof line === 'string' ? [line] : line
        return {name, category, subcategory, identifier, usual, habit}
      }),
    )
  })
  .map((company, index) => ({id: `CL-S-${String(index + 1).padStart(5, '0')}`, ...company}))

/**
 * Gives `undefined` for an unknown id, and callers must handle that, since ids come from requests.
 */
export const findCompany = (id: string) => companies.find(company => company.id === id)

/** Finds a company by its full name, for the seed. */
export const companyNamed = (name: string) => companies.find(company => company.name === name)!

/**
 * Pago Total TAG is in the same category but doesn't count as a single highway: it accepts every
 * valid RUT, while `isCustomer` turns some away from the others.
 */
export const isHighway = ({category, name}: Company) => category === 'Autopistas' && name !== 'Pago Total TAG'

/**
 * There is one modality per company. Catalogue and accounts both take its id from here, so the two
 * agree.
 */
export const modalityOf = ({id}: Company) => `${id}-M1`

/**
 * Safe for the category of any entry in `companies`, because those names come from the same table.
 */
const iconOf = (category: string) => categories.find(([name]) => name === category)![1]

/** Returns a company's entry in the catalogue. */
export function describeCompany(company: Company) {
  // The limits are a pair of minimum and maximum length: a phone number has 9 and 9, a contract 6
  // and 12.
  const {name, label, help, type, length} = identifiers[company.identifier]
  return {
    convenio_id: company.id,
    convenio_nombre: company.name,
    categoria: company.category,
    subcategoria: company.subcategory || null,
    descripcion: `Paga tu cuenta de ${company.name}`,
    logo: link(`/resources/empresas/${company.id}.svg`),
    modality_id: modalityOf(company),
    modality_type: 'ONLINE',
    modality_title: label,
    modality_description: label,
    estado_modality: true,
    icono_categoria: link(`/resources/empresas/${iconOf(company.category)}.svg`),
    query_data: [
      {
        query_identifier_value: [],
        query_help_text_tapi: help,
        query_identifier_name: name,
        query_position: 1,
        query_min_length: length[0],
        query_help_text: help,
        query_component: 'INPUT',
        query_data_type: type,
        query_inline: false,
        query_max_length: length[1],
        query_description: label,
      },
    ],
  }
}
