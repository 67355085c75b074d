/*
 * Opens the local station database through `localTables` and gives the other modules its `db` and
 * `transaction`, with the table definitions and the upgrade steps in one place.
 */
import {openDatabase} from '@/platform/storage/database'
import {definitionOf, localTables} from '@/platform/storage/localTables'
import * as tables from './tables'

/** All tables, in the order in which they are created. */
const allTables = [
  tables.advancedFilters,
  tables.advancedFilterOptions,
  tables.agreements,
  tables.businesses,
  tables.businessAgreements,
  tables.businessServices,
  tables.connectors,
  tables.chargers,
  tables.communes,
  tables.companies,
  tables.connectorTypes,
  tables.configuration,
  tables.dataSources,
  tables.schedules,
  tables.connectorStates,
  tables.stationTypes,
  tables.locations,
  tables.openingHours,
  tables.orientations,
  tables.pins,
  tables.powers,
  tables.preferredFilters,
  tables.fuels,
  tables.quickFilters,
  tables.quickFilterOptions,
  tables.regions,
  tables.services,
  tables.sortOptions,
  tables.worlds,
  tables.worldRefreshes,
  tables.searchHistory,
]

export const stationsFile = 'orvel_map_db.sqlite'

export const {db, transaction} = localTables({
  open: () => openDatabase(stationsFile, 'support'),
  tables: allTables,
  version: 2,
  // `from` is the version of the existing file: version 1 gets the favourite column added, version
  // 2 needs nothing. A further change of the tables needs a higher `version` and its own step
  // here.
  upgrade: from => (from < 2 ? [`ALTER TABLE "pin_entity" ADD COLUMN ${definitionOf(tables.pins.isFavorite)};`] : []),
})
