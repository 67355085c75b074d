/*
 * Reads the worlds of the map, their filter and sort options and the user's preferred filters from
 * the database, and writes that preference back. The reads go through `listed`, so a caller cannot
 * tell a failed query from an empty table. For the preference this means that a failed read gives
 * the defaults, just as if nothing had been chosen yet.
 */
import {and, eq} from 'drizzle-orm'
import {log} from '@/platform/log'
import {nearness} from './ordering'
import {type MapWorld, type QuickFilterSortPreference, type StationOption} from './stationRecords'
import {db} from './stationsFile'
import {
  advancedFilterOptions,
  preferredFilters,
  quickFilterOptions,
  sortOptions,
  worldRefreshes,
  worlds,
} from './tables'
import {WorldType} from '@/values/enumerations'

/** Returns an empty list after a database error. */
export async function listed<Row>(name: string, read: () => Promise<Row[]>): Promise<Row[]> {
  try {
    // The `await` matters: without it, a rejected query would leave this function before `catch`
    // could handle it.
    return await read()
  } catch (error) {
    log.error(`[${name}] => Error `, error)
    return []
  }
}

export const getWorlds = (): Promise<MapWorld[]> =>
  listed('worldsDbSelect', async () => {
    // The left join keeps worlds that have no refresh row. Their `seconds` is null and becomes
    // `undefined` below.
    const rows = await db
      .select({world: worlds, seconds: worldRefreshes.refreshSeconds})
      .from(worlds)
      .leftJoin(worldRefreshes, eq(worldRefreshes.worldCode, worlds.id))
    return rows.map(({world: {id, name, businesses}, seconds}) => ({
      code: id,
      name,
      businessCodes: (businesses ?? []).map(Number),
      refreshSeconds: seconds ?? undefined,
    }))
  })

/**
 * A missing code becomes 0.
 */
const withCode = ({code, name}: {code: number | null; name: string}): StationOption => ({code: code ?? 0, name})

/** Fuels or connector types. */
export const getQuickFilterOptions = (worldCode: number): Promise<StationOption[]> =>
  listed('getListQuickFilter', async () =>
    (await db.select().from(quickFilterOptions).where(eq(quickFilterOptions.worldCode, worldCode))).map(withCode),
  )

/** `key` is that of the back end, for example "negociosAsociados-servicios". */
export const getAdvancedFilterOptions = (worldCode: number, key: string): Promise<StationOption[]> =>
  listed('getAdvancedFilterOptions', async () => {
    // Renamed, because the parameter `worldCode` would otherwise clash with the column of the same
    // name.
    const {worldCode: world, keyAdvancedFilter} = advancedFilterOptions
    const rows = await db
      .select()
      .from(advancedFilterOptions)
      .where(and(eq(world, worldCode), eq(keyAdvancedFilter, key)))
    return rows.map(withCode)
  })

export const getSortOptions = (worldCode: number): Promise<string[]> =>
  listed('getListSort', async () =>
    (await db.select().from(sortOptions).where(eq(sortOptions.worldCode, worldCode))).map(({name}) => name),
  )

const usualFuel = 1

/** Returns the user's choice; by default the usual fuel or every connector, with the nearest place first. */
export async function getQuickFilterSortPreference(worldCode: number): Promise<QuickFilterSortPreference> {
  // No row and a database error both leave `stored` undefined.
  const [stored] = await listed('getQuickFilterSort', () =>
    db.select().from(preferredFilters).where(eq(preferredFilters.worldCode, worldCode)),
  )
  const usual = worldCode === WorldType.gasStation ? [usualFuel] : []
  // An empty stored list is a choice of its own and is kept: `[]` stays `[]` even where the
  // default is `[1]`. An empty `sort`, however, falls back to `nearness`.
  return {products: stored?.product?.map(Number) ?? usual, sort: stored?.sort || nearness}
}

/** Keeps the stored value of a choice that is left out. */
export async function saveQuickFilterSortPreference(
  worldCode: number,
  {products, sort}: Partial<QuickFilterSortPreference>,
): Promise<void> {
  // An empty `products` array is truthy and is therefore saved, while an empty `sort` counts as
  // left out. The same object serves the insert and the update, so a column missing here keeps its
  // value in an existing row.
  const choice = {...(products && {product: products}), ...(sort && {sort})}
  try {
    await db
      .insert(preferredFilters)
      .values({worldCode, ...choice})
      .onConflictDoUpdate({target: preferredFilters.worldCode, set: choice})
  } catch (error) {
    // The error ends here, so the caller's promise resolves even when nothing was stored.
    log.error('No se pudo actualizar filtros rapidos', error)
  }
}
