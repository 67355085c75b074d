import {eq, ne, sql} from 'drizzle-orm'
import type {SQLiteTable} from 'drizzle-orm/sqlite-core'
import {insertAll, type Tables} from '../../../platform/storage/localTables'
import {log} from '../../../platform/log'
import type {ConnectorState, MapData, PinModel, WorldModel} from './mapPayload'
import {db, transaction} from './stationsFile'
import * as tables from './tables'

/** Written anew with every catalogue. Agreements and companies are only ever added to. */
const replaced = [
  tables.pins,
  tables.businesses,
  tables.businessServices,
  tables.businessAgreements,
  tables.dataSources,
  tables.fuels,
  tables.chargers,
  tables.connectors,
  tables.schedules,
  tables.openingHours,
  tables.connectorStates,
  tables.services,
  tables.powers,
  tables.connectorTypes,
  tables.worlds,
  tables.quickFilters,
  tables.quickFilterOptions,
  tables.advancedFilters,
  tables.advancedFilterOptions,
  tables.sortOptions,
  tables.worldRefreshes,
]

/** The name under which the whole catalogue's version stands among those of the lists. */
const catalogue = 'pin_entity'

/** Of the catalogue that this phone has. */
export async function storedVersion(): Promise<string | undefined> {
  const {configuration} = tables
  try {
    const [row] = await db.select().from(configuration).where(eq(configuration.nameEntity, catalogue))
    return row?.version ?? undefined
  } catch (error) {
    log.error('[storedVersion] => Error ', error)
    return undefined
  }
}

/** Puts a catalogue in the place of the last one: the map never meets half of one. */
export function insertData(data: MapData, favourites: number[], version: string): Promise<void> {
  return transaction(async db => {
    for (const table of replaced) await db.delete(table)
    await writeWorlds(db, data.mundos)
    await writeLists(db, data)
    await writeStations(db, data.pines, new Set(favourites))
    await writeConfiguration(db, {nameEntity: catalogue, numberRecords: data.pines.length, version})
  })
}

/** The catalogue is the one of last time; says whether the person's own part of it has changed. */
export async function replaceFavourites(favourites: number[]): Promise<boolean> {
  const {pins} = tables
  const isFavourite = sql`(${pins.code} IN (SELECT value FROM json_each(${JSON.stringify(favourites)})))`
  const hasChanged = ne(pins.isFavorite, isFavourite)
  const changed = await db.select({code: pins.code}).from(pins).where(hasChanged)
  if (changed.length) await db.update(pins).set({isFavorite: isFavourite}).where(hasChanged)
  return changed.length > 0
}

export function forgetPersonalData(): Promise<void> {
  return transaction(async db => {
    await db.update(tables.pins).set({isFavorite: false})
    await db.delete(tables.preferredFilters)
    await db.delete(tables.searchHistory)
  })
}

async function writeWorlds(db: Tables, worlds: WorldModel[]) {
  const ofEach = <Row>(rows: (world: WorldModel, worldCode: number) => Row[]) =>
    worlds.flatMap(world => rows(world, world.codigo))
  await insertAll(
    db,
    tables.worlds,
    worlds.map(({codigo, nombre, negocios}) => ({id: codigo, name: nombre, businesses: negocios})),
  )
  await insertAll(
    db,
    tables.quickFilters,
    ofEach(({filtros}, worldCode) =>
      filtros.filtrosRapidos.map(({seccion, key}) => ({worldCode, section: seccion, key})),
    ),
  )
  await insertAll(
    db,
    tables.quickFilterOptions,
    ofEach(({filtros}, worldCode) =>
      filtros.filtrosRapidos.flatMap(({key, filtros}) =>
        filtros.map(({codigo, nombre}) => ({keyQuickFilter: key, worldCode, code: codigo, name: nombre})),
      ),
    ),
  )
  await insertAll(
    db,
    tables.advancedFilters,
    ofEach(({filtros}, worldCode) =>
      filtros.filtrosAvanzados.map(({seccion, key}) => ({worldCode, section: seccion, key})),
    ),
  )
  await insertAll(
    db,
    tables.advancedFilterOptions,
    ofEach(({filtros}, worldCode) =>
      filtros.filtrosAvanzados.flatMap(({key, filtros}) =>
        filtros.map(({codigo, nombre}) => ({keyAdvancedFilter: key, worldCode, code: codigo, name: nombre})),
      ),
    ),
  )
  await insertAll(
    db,
    tables.sortOptions,
    ofEach(({filtros}, worldCode) => filtros.ordenamientos.map(({nombre}) => ({worldCode, name: nombre}))),
  )
  await insertAll(
    db,
    tables.worldRefreshes,
    ofEach(({refresh}, worldCode) =>
      refresh
        ? [
            {
              worldCode,
              refreshSeconds: refresh.tiempoSeg,
              endpoint: refresh.endpoint,
              parameter: refresh.parametros,
            },
          ]
        : [],
    ),
  )
}

const codeAndName = ({codigo, nombre}: {codigo: number; nombre: string}) => ({code: codigo, name: nombre})

async function writeLists(db: Tables, data: MapData) {
  const service = ({codigo, nombre, index, card, ficha}: MapData['servicios'][number]) => ({
    code: codigo,
    name: nombre,
    index,
    displayCard: card,
    displayDetails: ficha,
  })
  const keepsExisting = true
  await insertAll(db, tables.services, data.servicios.map(service))
  await insertAll(db, tables.agreements, data.convenios.map(service), {keepsExisting})
  const companies = data.companias.map(({codigo, nombre}) => ({code: codigo, company: nombre}))
  await insertAll(db, tables.companies, companies, {keepsExisting})
  await insertAll(db, tables.powers, data.potencias.map(codeAndName), {keepsExisting})
  await insertAll(db, tables.connectorTypes, data.conectores.map(codeAndName), {keepsExisting})

  const known = await db.select().from(tables.configuration)
  await writeIfChanged(db, known, 'communes_entity', tables.communes, data.comunas)
  await writeIfChanged(db, known, 'regions_entity', tables.regions, data.regiones)
  await writeIfChanged(db, known, 'orientations_entity', tables.orientations, data.orientaciones)
  await writeIfChanged(db, known, 'location_entity', tables.locations, data.ubicaciones)
  await writeIfChanged(db, known, 'station_type_entity', tables.stationTypes, data.tiposEstaciones)
}

/** Lists that hardly ever change are written only when the back end sends another number of rows. */
async function writeIfChanged(
  db: Tables,
  known: (typeof tables.configuration.$inferSelect)[],
  name: string,
  table: SQLiteTable,
  rows: {codigo: number; nombre: string}[],
) {
  const entry = known.find(({nameEntity}) => nameEntity.trim().toLowerCase() === name)
  const numberRecords = rows.length
  if ((entry?.numberRecords ?? 0) === numberRecords) return
  await db.delete(table)
  await insertAll(db, table, rows.map(codeAndName))
  await writeConfiguration(db, {nameEntity: entry?.nameEntity ?? name, numberRecords})
  log.debug(`[${name}] => **** insert ****`)
}

const writeConfiguration = (db: Tables, row: typeof tables.configuration.$inferInsert) =>
  db.insert(tables.configuration).values(row).onConflictDoUpdate({target: tables.configuration.nameEntity, set: row})

async function writeStations(db: Tables, pins: PinModel[], favourites: Set<number>) {
  await insertAll(
    db,
    tables.pins,
    pins.map(pin => ({
      code: pin.codigo,
      commune: pin.comuna,
      region: pin.region,
      address: pin.direccion,
      latitude: pin.coordenadas.latitud,
      longitude: pin.coordenadas.longitud,
      orientation: pin.orientacion,
      photos: pin.fotos,
      isFavorite: favourites.has(pin.codigo),
    })),
  )
  const rows = buildStationRows(pins)
  await insertAll(db, tables.businesses, rows.businesses)
  await insertAll(db, tables.dataSources, rows.dataSources)
  await insertAll(db, tables.businessServices, rows.services)
  await insertAll(db, tables.businessAgreements, rows.agreements)
  await insertAll(db, tables.fuels, rows.fuels)
  await insertAll(db, tables.chargers, rows.chargers)
  await insertAll(db, tables.connectors, rows.connectors)
  await insertAll(db, tables.schedules, rows.schedules)
  await insertAll(db, tables.openingHours, rows.openingHours)
  await insertAll(db, tables.connectorStates, rows.connectorStates)
}

/** What belongs to the sites, a list for each table. */
export function buildStationRows(pins: PinModel[]) {
  const businesses = pins.flatMap(pin =>
    pin.negociosAsociados.map(business => ({
      business,
      key: {pinCode: pin.codigo, businessCode: business.codigoNegocio},
    })),
  )
  return {
    businesses: businesses.map(({key, business}) => ({
      ...key,
      businessName: business.nombreNegocio,
      displayTab: business.tab,
      code: business.codigo,
      name: business.nombre,
      company: business.compania,
      outOfService: business.fueraServicio,
      type: business.tipo,
      storeRadius: business.radioTienda,
      routeRadius: business.radioRuta,
    })),
    dataSources: businesses.map(({key, business: {dataSource}}) => ({
      ...key,
      local: dataSource.local,
      endpoint: dataSource.endpoint,
      parameters: dataSource.parametros,
    })),
    services: businesses.flatMap(({key, business}) => business.servicios.map(serviceCode => ({...key, serviceCode}))),
    agreements: businesses.flatMap(({key, business}) =>
      business.convenios.map(agreegamentCode => ({...key, agreegamentCode})),
    ),
    fuels: businesses.flatMap(({key, business}) =>
      business.fuels.map(({codigo, nombre, precio}) => ({...key, code: codigo, name: nombre, price: precio})),
    ),
    chargers: businesses.flatMap(({key, business}) =>
      business.chargers.map(({cargadorId}) => ({...key, chargerId: cargadorId})),
    ),
    connectors: businesses.flatMap(({key, business}) =>
      business.chargers.flatMap(({cargadorId, conectores}) =>
        conectores.map(connector => ({
          ...key,
          code: connector.codigo,
          name: connector.nombre,
          type: connector.tipo,
          price: connector.precio,
          cablePresence: connector.presenciaCable,
          status: connector.estado,
          power: connector.potencia,
          chargerId: cargadorId,
        })),
      ),
    ),
    schedules: businesses.flatMap(({key, business: {horario}}) =>
      horario ? [{...key, fullTime: horario.fullTime}] : [],
    ),
    openingHours: businesses.flatMap(({key, business: {horario}}) =>
      (horario?.horarioAtencion ?? []).map(({dia, horaApertura, horaCierre}) => ({
        ...key,
        day: dia,
        openingTime: horaApertura,
        closingTime: horaCierre,
      })),
    ),
    connectorStates: businesses.flatMap(({key, business: {estadoConectores}}) =>
      estadoConectores ? [{...key, status: estadoConectores.estado, amount: estadoConectores.cantidad}] : [],
    ),
  }
}

/** New prices and states; what is left out stays, and so does every connector that is not named. */
export async function updateConnectorStates(states: ConnectorState[]): Promise<void> {
  const latest = new Map<number, ConnectorState>()
  for (const {codigo, precio, estado} of states) {
    const earlier = latest.get(codigo)
    latest.set(codigo, {codigo, precio: precio ?? earlier?.precio, estado: estado ?? earlier?.estado})
  }
  const rows = Array.from(latest.values(), ({codigo, precio, estado}) => [codigo, precio ?? null, estado ?? null])
  const {connectors} = tables
  await db.run(sql`
    UPDATE ${connectors} SET price = coalesce(news.value ->> 1, price), status = coalesce(news.value ->> 2, status)
    FROM json_each(${JSON.stringify(rows)}) AS news WHERE ${connectors.code} = news.value ->> 0`)
}
