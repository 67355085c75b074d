/**
 * Lists Chile's towns, and the communes of three large cities, with position, region, size and the
 * angle of their streets. The data stands in short rows, which `quartersOf` expands into the
 * objects of `quarters` when the module loads. The region lookup is then built from that list, so
 * a new row reaches both the map and `regionCode`. `cityLabels` is separate and refers to towns by
 * name; the tile drawing matches these names to decide from which zoom a town is labelled.
 */
export type Quarter = {
  /**
   * Serves as the key for the region lookup and for `cityLabels`, so it has to be unique and
   * spelled the same everywhere, accents included. Of two rows with one name, the later would
   * decide the region.
   */
  name: string
  /**
   * The large city that the quarter belongs to, or its own name for a town that stands alone. A
   * quarter whose name equals its city counts as the main one and gets its label at a lower zoom
   * than its neighbours.
   */
  city: string
  /** Official number. */
  region: number
  /**
   * Degrees; negative south of the equator.
   */
  latitude: number
  /**
   * Degrees; negative west of Greenwich.
   */
  longitude: number
  /** Kilometres from the main square to the edge. */
  radius: number
  /** Degrees by which its streets are turned. */
  turned: number
}

/**
 * Latitude comes before longitude. Both are plain numbers, so the compiler does not notice when
 * they are swapped. A row without the last value gets streets that are not turned.
 */
type Row = [name: string, latitude: number, longitude: number, radius: number, turned?: number]

/**
 * No row is called just "Santiago". The tile drawing renames 'Santiago Centro' for the city label,
 * and `regionCode('Santiago')` finds no entry but still returns 13 through its default. Renaming
 * the first row would lose the label on the low zooms.
 */
const santiago: Row[] = [
  ['Santiago Centro', -33.4437, -70.6535, 3.2, 8],
  ['Providencia', -33.4283, -70.6133, 3, 32],
  ['Las Condes', -33.4085, -70.5673, 4, 14],
  ['Vitacura', -33.3905, -70.5801, 3, 38],
  ['Lo Barnechea', -33.3536, -70.5176, 3, 25],
  ['Ñuñoa', -33.4563, -70.5976, 3, 4],
  ['La Reina', -33.4441, -70.5341, 3, -6],
  ['Macul', -33.4871, -70.5989, 2.6, -4],
  ['Peñalolén', -33.4868, -70.5423, 3.4, -12],
  ['La Florida', -33.5327, -70.5903, 4.2, -18],
  ['Puente Alto', -33.6093, -70.5758, 4.5, 2],
  ['San Joaquín', -33.4945, -70.6281, 2.4, -10],
  ['San Miguel', -33.4976, -70.6516, 2.4, -5],
  ['La Cisterna', -33.5302, -70.6628, 2.4, 6],
  ['La Granja', -33.5413, -70.6237, 2.6, 0],
  ['El Bosque', -33.5629, -70.6759, 2.8, 9],
  ['La Pintana', -33.5833, -70.6342, 3, 2],
  ['San Bernardo', -33.5925, -70.7046, 4, 20],
  ['Pedro Aguirre Cerda', -33.4894, -70.6755, 2.4, 12],
  ['Lo Espejo', -33.5211, -70.6893, 2.4, 16],
  ['Cerrillos', -33.4963, -70.7108, 2.8, 28],
  ['Maipú', -33.5102, -70.7572, 4.5, 34],
  ['Estación Central', -33.4626, -70.7003, 2.6, 10],
  ['Quinta Normal', -33.4284, -70.7002, 2.6, 3],
  ['Lo Prado', -33.4434, -70.7244, 2.2, -3],
  ['Pudahuel', -33.4405, -70.7664, 3.2, 7],
  ['Cerro Navia', -33.4221, -70.7351, 2.4, 0],
  ['Renca', -33.4033, -70.7078, 3, -14],
  ['Independencia', -33.4137, -70.6655, 2.2, 12],
  ['Recoleta', -33.4065, -70.6402, 2.8, 5],
  ['Conchalí', -33.3801, -70.6743, 2.6, 18],
  ['Huechuraba', -33.3669, -70.6355, 2.8, 0],
  ['Quilicura', -33.3596, -70.7289, 3.6, 24],
]

/**
 * Only the first row bears the name of the city. 'Valparaíso' is labelled from zoom 6 through
 * `cityLabels`, while 'Viña del Mar' and the others here, which are neither listed nor main, wait
 * until zoom 11.
 */
const valparaiso: Row[] = [
  ['Valparaíso', -33.0497, -71.6121, 3, 35],
  ['Viña del Mar', -33.0245, -71.5418, 3.6, 10],
  ['Reñaca', -32.9742, -71.5332, 2, 40],
  ['Concón', -32.9286, -71.5104, 2.6, 0],
  ['Quilpué', -33.0492, -71.4411, 3.4, 15],
  ['Villa Alemana', -33.0426, -71.3733, 3, 5],
]

/**
 * Region 8 also has towns in `others`, such as 'Los Ángeles'. They stay out of this table because
 * its rows all get 'Concepción' as their city.
 */
const concepcion: Row[] = [
  ['Concepción', -36.8271, -73.0503, 3.6, 40],
  ['Talcahuano', -36.7248, -73.1, 2.6, 20],
  ['Hualpén', -36.7896, -73.0993, 3, 30],
  ['San Pedro de la Paz', -36.8419, -73.1093, 3, 50],
  ['Chiguayante', -36.9213, -73.0263, 2.4, 10],
]

/** All other towns by region, from north to south. */
const others: [region: number, rows: Row[]][] = [
  [15, [['Arica', -18.4783, -70.297, 3.2, 35]]],
  [
    1,
    [
      ['Iquique', -20.2208, -70.126, 2.2, 2],
      ['Alto Hospicio', -20.2679, -70.1003, 3, 12],
    ],
  ],
  [
    2,
    [
      ['Calama', -22.4544, -68.9294, 4, 20],
      ['San Pedro de Atacama', -22.9087, -68.1997, 1.2, 8],
      ['Tocopilla', -22.0899, -70.1936, 1.4, 5],
      ['Antofagasta', -23.6467, -70.384, 3.4, 20],
      ['Taltal', -25.4067, -70.4826, 1.2, 15],
    ],
  ],
  [
    3,
    [
      ['Chañaral', -26.3437, -70.6183, 1.2, 25],
      ['Copiapó', -27.3665, -70.3322, 4, 30],
      ['Vallenar', -28.5762, -70.7595, 2.4, 5],
    ],
  ],
  [
    4,
    [
      ['La Serena', -29.9027, -71.2519, 4, 10],
      ['Coquimbo', -29.9682, -71.3378, 3, 25],
      ['Ovalle', -30.6015, -71.1996, 2.8, 12],
      ['Illapel', -31.6308, -71.1653, 1.6, 4],
      ['Los Vilos', -31.9115, -71.5091, 1.4, 10],
    ],
  ],
  [
    5,
    [
      ['La Ligua', -32.4497, -71.2309, 1.6, 15],
      ['Los Andes', -32.8337, -70.5983, 2.4, 8],
      ['San Felipe', -32.7507, -70.7251, 2.6, 4],
      ['Quillota', -32.8834, -71.2489, 2.6, 10],
      ['Casablanca', -33.3187, -71.4084, 1.6, 22],
      ['San Antonio', -33.5933, -71.6128, 2.6, 15],
      ['Algarrobo', -33.3658, -71.6678, 1.6, 30],
    ],
  ],
  [
    13,
    [
      ['Melipilla', -33.6857, -71.2154, 2.6, 18],
      ['Talagante', -33.6638, -70.9276, 2.2, 12],
      ['Colina', -33.2031, -70.6745, 2.6, 6],
      ['Buin', -33.7325, -70.7413, 2, 4],
      ['Paine', -33.8077, -70.7411, 1.8, 6],
    ],
  ],
  [
    6,
    [
      ['Rancagua', -34.1701, -70.7406, 4, 5],
      ['San Fernando', -34.5843, -70.9891, 2.6, 12],
      ['Santa Cruz', -34.6393, -71.3654, 1.8, 8],
      ['Pichilemu', -34.3869, -72.0033, 1.6, 20],
    ],
  ],
  [
    7,
    [
      ['Curicó', -34.9828, -71.2394, 3.4, 18],
      ['Talca', -35.4264, -71.6554, 4, 24],
      ['Constitución', -35.3333, -72.4115, 1.8, 30],
      ['Linares', -35.8467, -71.5931, 2.8, 10],
      ['Cauquenes', -35.9671, -72.3225, 1.8, 5],
    ],
  ],
  [16, [['Chillán', -36.6066, -72.1034, 4, 28]]],
  [
    8,
    [
      ['Los Ángeles', -37.4693, -72.3527, 4, 16],
      ['Coronel', -37.0254, -73.1476, 2.4, 10],
    ],
  ],
  [
    9,
    [
      ['Angol', -37.7952, -72.7164, 2.2, 12],
      ['Temuco', -38.7397, -72.5984, 4.4, 35],
      ['Villarrica', -39.2857, -72.2279, 2.2, 14],
      ['Pucón', -39.2724, -71.9777, 1.8, 20],
    ],
  ],
  [14, [['Valdivia', -39.8142, -73.2459, 3.4, 22]]],
  [
    10,
    [
      ['Osorno', -40.5739, -73.1334, 3.4, 30],
      ['Puerto Varas', -41.3195, -72.9854, 1.8, 18],
      ['Puerto Montt', -41.463, -72.9411, 3.4, 25],
      ['Ancud', -41.8697, -73.8203, 1.6, 12],
      ['Castro', -42.4801, -73.7624, 1.8, 8],
    ],
  ],
  [11, [['Coyhaique', -45.5712, -72.0685, 2.2, 40]]],
  [
    12,
    [
      ['Puerto Natales', -51.7295, -72.506, 1.8, 30],
      ['Punta Arenas', -53.1638, -70.9171, 3.4, 35],
    ],
  ],
]

/**
 * Without `city` each row becomes its own city: 'Arica' in region 15 gets the city 'Arica',
 * whereas 'Providencia', passed with 'Santiago', keeps its name and gets the city 'Santiago'.
 */
const quartersOf = (region: number, rows: Row[], city?: string) =>
  rows.map(([name, latitude, longitude, radius, turned = 0]): Quarter => ({
    name,
    city: city ?? name,
    region,
    latitude,
    longitude,
    radius,
    turned,
  }))

/**
 * The three large cities name their city; the remaining towns pass none and so count as main
 * places, which are labelled from zoom 8 at the latest.
 */
export const quarters = [
  ...quartersOf(13, santiago, 'Santiago'),
  ...quartersOf(5, valparaiso, 'Valparaíso'),
  ...quartersOf(8, concepcion, 'Concepción'),
  ...others.flatMap(([region, rows]) => quartersOf(region, rows)),
]

/**
 * Finds exact names only: 'Concón' gives 5, but 'Concon' is unknown and falls back to 13. Needs
 * `quarters` to be complete, so it has to stay below it.
 */
const regions = new Map(quarters.map(({name, region}) => [name, region]))

/** Returns the region of a commune, or the capital's for an unknown one. */
export const regionCode = (commune: string) => regions.get(commune) ?? 13

/** City names on the map, with the zoom from which they are shown. */
export const cityLabels: [zoom: number, names: string[]][] = [
  [4, ['Santiago', 'Antofagasta', 'Concepción', 'Punta Arenas']],
  [5, ['Arica', 'Iquique', 'La Serena', 'Temuco', 'Puerto Montt', 'Coyhaique']],
  [6, ['Valparaíso', 'Calama', 'Copiapó', 'Talca', 'Valdivia', 'Castro', 'Puerto Natales']],
  [7, ['Rancagua', 'Chillán', 'Los Ángeles', 'Osorno', 'Ovalle', 'Vallenar', 'Curicó', 'San Antonio', 'Taltal']],
]
