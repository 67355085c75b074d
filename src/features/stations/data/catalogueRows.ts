/*
 * Collects the rows of a catalogue per table and packs them as JSON, ready for bulk inserts. The
 * constructor takes the lists that all sites share, add then takes one site at a time, and finish
 * hands over what is still waiting and returns everything. Rows are plain lists of values without
 * names, so their meaning rests on the column order in layout. Only types are imported from the
 * tables, which keeps database code out of the worker.
 */
import type {CatalogueLists, PinModel} from './mapPayload'
import type * as tables from './tables'

/* Turns the catalogue into database rows. Runs in a worker, too, which has no access to the database. */

type Tables = typeof tables
type TableName = keyof Tables
type Fields<Name extends TableName> = readonly (keyof Tables[Name]['$inferInsert'])[]

/** Rows for one table. */
export type Insert = {
  table: TableName
  /**
   * The columns in the order of the values in each row.
   */
  fields: readonly string[]
  /** A list of lists of values, as JSON. A worker sends it as bytes. */
  rows: string | Uint8Array
  /**
   * Kept separately, because the number of rows can't be read from the packed text without parsing
   * it.
   */
  count: number
}

const business = ['pinCode', 'businessCode'] as const
const codeAndName = ['code', 'name'] as const
const offer = ['code', 'name', 'index', 'displayCard', 'displayDetails'] as const

/**
 * The order of the columns must match the order of the values passed to put or write. Those are
 * untyped, so the compiler notices a misspelt column here but not two swapped values. Using
 * satisfies instead of a type annotation keeps the exact keys, from which Written is derived.
 */
const layout = {
  worlds: ['id', 'name', 'businesses'],
  quickFilters: ['worldCode', 'section', 'key'],
  quickFilterOptions: ['worldCode', 'keyQuickFilter', 'code', 'name'],
  advancedFilters: ['worldCode', 'section', 'key'],
  advancedFilterOptions: ['worldCode', 'keyAdvancedFilter', 'code', 'name'],
  sortOptions: ['worldCode', 'name'],
  worldRefreshes: ['worldCode', 'refreshSeconds', 'endpoint', 'parameter'],
  services: offer,
  agreements: offer,
  companies: ['code', 'company'],
  powers: codeAndName,
  connectorTypes: codeAndName,
  communes: codeAndName,
  regions: codeAndName,
  orientations: codeAndName,
  locations: codeAndName,
  stationTypes: codeAndName,
  pins: ['code', 'commune', 'region', 'address', 'latitude', 'longitude', 'orientation', 'photos'],
  businesses: [
    ...business,
    'businessName',
    'displayTab',
    'code',
    'name',
    'company',
    'outOfService',
    'type',
    'storeRadius',
    'routeRadius',
  ],
  dataSources: [...business, 'local', 'endpoint', 'parameters'],
  businessServices: [...business, 'serviceCode'],
  businessAgreements: [...business, 'agreegamentCode'],
  fuels: [...business, 'code', 'name', 'price'],
  chargers: [...business, 'chargerId'],
  connectors: [...business, 'chargerId', 'code', 'name', 'type', 'price', 'cablePresence', 'status', 'power'],
  schedules: [...business, 'fullTime'],
  openingHours: [...business, 'day', 'openingTime', 'closingTime'],
  connectorStates: [...business, 'status', 'amount'],
} satisfies {[Name in TableName]?: Fields<Name>}

type Written = keyof typeof layout

/** Rows per statement, so that none of them blocks the thread for long. */
const maxRows = 5000

/**
 * Splits large tables into several inserts. With 12000 fuels, put writes two inserts of 5000 as
 * soon as each is full, and finish writes the remaining 2000. The shared lists go straight to
 * write: they are never split, and an empty one still gives an insert with a count of 0.
 */
export class CatalogueRows {
  private waiting = new Map<Written, unknown[][]>()
  private inserts: Insert[] = []

  /**
   * Only worlds are checked for repeated codes here; the other lists are written as they come.
   */
  constructor(lists: CatalogueLists) {
    const worlds = new Set<number>()
    for (const world of lists.mundos) {
      // A second world with the same code would double the filters.
      if (!worlds.has(world.codigo)) this.addWorld(world)
      worlds.add(world.codigo)
    }
    const pair = ({codigo, nombre}: {codigo: number; nombre: string}) => [codigo, nombre]
    const offered = ({codigo, nombre, index, card, ficha}: CatalogueLists['servicios'][number]) => [
      codigo,
      nombre,
      index,
      card,
      ficha,
    ]
    this.write('services', lists.servicios.map(offered))
    this.write('agreements', lists.convenios.map(offered))
    this.write('companies', lists.companias.map(pair))
    this.write('powers', lists.potencias.map(pair))
    this.write('connectorTypes', lists.conectores.map(pair))
    this.write('communes', lists.comunas.map(pair))
    this.write('regions', lists.regiones.map(pair))
    this.write('orientations', lists.orientaciones.map(pair))
    this.write('locations', lists.ubicaciones.map(pair))
    this.write('stationTypes', lists.tiposEstaciones.map(pair))
  }

  private put(table: Written, ...values: unknown[]) {
    const rows = this.waiting.get(table)
    if (!rows) return void this.waiting.set(table, [values])
    rows.push(values)
    if (rows.length < maxRows) return
    // The full list leaves the map before it is written, so the next row starts a new one and
    // finish doesn't write these rows again.
    this.waiting.delete(table)
    this.write(table, rows)
  }

  private write(table: Written, rows: unknown[][]) {
    // In a list JSON turns undefined into null instead of dropping it. A missing value, such as a
    // company, therefore still takes up its place and the later columns don't shift.
    this.inserts.push({table, fields: layout[table], rows: JSON.stringify(rows), count: rows.length})
  }

  private addWorld({codigo: world, nombre, negocios, filtros, refresh}: CatalogueLists['mundos'][number]) {
    this.put('worlds', world, nombre, negocios)
    for (const {seccion, key, filtros: options} of filtros.filtrosRapidos) {
      this.put('quickFilters', world, seccion, key)
      // An option refers to its filter by world and key, so both are repeated in each row.
      for (const {codigo, nombre} of options) this.put('quickFilterOptions', world, key, codigo, nombre)
    }
    for (const {seccion, key, filtros: options} of filtros.filtrosAvanzados) {
      this.put('advancedFilters', world, seccion, key)
      for (const {codigo, nombre} of options) this.put('advancedFilterOptions', world, key, codigo, nombre)
    }
    for (const {nombre} of filtros.ordenamientos) this.put('sortOptions', world, nombre)
    if (refresh) this.put('worldRefreshes', world, refresh.tiempoSeg, refresh.endpoint, refresh.parametros)
  }

  /** A site and all that belongs to its businesses. */
  add({codigo: pin, coordenadas: {latitud, longitud}, ...site}: PinModel) {
    this.put('pins', pin, site.comuna, site.region, site.direccion, latitud, longitud, site.orientacion, site.fotos)
    for (const business of site.negociosAsociados) this.addBusiness([pin, business.codigoNegocio], business)
  }

  /**
   * The pair of site and business opens each row written here and links the rows to each other. A
   * charger's id alone would not do, as different sites can use the same one.
   */
  private addBusiness(key: [pin: number, business: number], business: PinModel['negociosAsociados'][number]) {
    const {dataSource, horario, estadoConectores: states} = business
    this.put(
      'businesses',
      ...key,
      business.nombreNegocio,
      business.tab,
      business.codigo,
      business.nombre,
      business.compania,
      business.fueraServicio,
      business.tipo,
      business.radioTienda,
      business.radioRuta,
    )
    this.put('dataSources', ...key, dataSource.local, dataSource.endpoint, dataSource.parametros)
    for (const code of business.servicios) this.put('businessServices', ...key, code)
    for (const code of business.convenios) this.put('businessAgreements', ...key, code)
    for (const {codigo, nombre, precio} of business.fuels) this.put('fuels', ...key, codigo, nombre, precio)
    for (const {cargadorId, conectores} of business.chargers) {
      this.put('chargers', ...key, cargadorId)
      for (const {codigo, nombre, tipo, precio, presenciaCable, estado, potencia} of conectores)
        this.put('connectors', ...key, cargadorId, codigo, nombre, tipo, precio, presenciaCable, estado, potencia)
    }
    // Without opening hours neither table gets a row, so unknown hours remain distinct from a site
    // that is not open all day.
    if (horario) this.put('schedules', ...key, horario.fullTime)
    for (const {dia, horaApertura, horaCierre} of horario?.horarioAtencion ?? [])
      this.put('openingHours', ...key, dia, horaApertura, horaCierre)
    if (states) this.put('connectorStates', ...key, states.estado, states.cantidad)
  }

  /**
   * Must come last. It returns the list itself, not a copy, and a table that received no rows
   * through put has no insert in it.
   */
  finish(): Insert[] {
    for (const [table, rows] of this.waiting) this.write(table, rows)
    this.waiting.clear()
    return this.inserts
  }
}
