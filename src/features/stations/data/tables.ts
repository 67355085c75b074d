import {sql} from 'drizzle-orm'
import {index, integer, real, sqliteTable, text} from 'drizzle-orm/sqlite-core'
import {flag, jsonList} from '@/platform/storage/localTables'

/*
 * The tables of the database file with the stations. Table and column names are never corrected, not even misspelt
 * ones, because the files of existing installations contain them. There are no foreign keys: rows contain the codes of
 * their site (pin) and business.
 */

const id = () => integer('id').primaryKey({autoIncrement: true})
const number = (name: string) => integer(name).notNull()
const words = (name: string) => text(name).notNull()
const site = () => number('pin_code')
const business = () => number('business_code')
const world = () => number('world_code')
const uniqueCode = () => number('code').unique()
const now = () =>
  integer('update_date_time', {mode: 'timestamp'})
    .notNull()
    .default(sql`CAST(strftime('%s', CURRENT_TIMESTAMP) AS INTEGER)`)

const codeAndName = {id: id(), code: number('code'), name: words('name')}

export const advancedFilters = sqliteTable('advanced_filter_entity', {
  id: id(),
  worldCode: world(),
  section: words('section'),
  key: words('key'),
})

export const advancedFilterOptions = sqliteTable('advanced_filter_option_entity', {
  id: id(),
  keyAdvancedFilter: words('key_advanced_filter'),
  worldCode: world(),
  code: integer('code'),
  name: words('name'),
})

export const agreements = sqliteTable(
  'agreegament_entity',
  {
    code: uniqueCode(),
    name: words('name'),
    index: number('index'),
    displayCard: flag('display_card'),
    displayDetails: flag('display_details'),
  },
  table => [index('agreegament_code_idx').on(table.code), index('agreegament_index_idx').on(table.index)],
)

export const businesses = sqliteTable(
  'associated_businesses_entity',
  {
    id: id(),
    pinCode: site(),
    businessCode: business(),
    businessName: text('business_name'),
    displayTab: flag('display_tab'),
    code: integer('code'),
    name: text('name'),
    company: integer('company'),
    outOfService: flag('out_of_service'),
    type: integer('type'),
    storeRadius: text('store_radius'),
    routeRadius: text('route_radius'),
    schedule: text('schedule'),
  },
  table => [
    index('associated_businesses_pin_code_idx').on(table.pinCode),
    index('associated_businesses_business_code_idx').on(table.businessCode),
    index('associated_businesses_pin_business_idx').on(table.pinCode, table.businessCode),
    index('associated_businesses_code_idx').on(table.code),
  ],
)

export const businessAgreements = sqliteTable(
  'associated_business_to_agreegament_entity',
  {id: id(), businessCode: business(), pinCode: site(), agreegamentCode: number('agreegament_code')},
  table => [
    index('abta_business_code_idx').on(table.businessCode),
    index('abta_pin_code_idx').on(table.pinCode),
    index('abta_agreegament_code_idx').on(table.agreegamentCode),
    index('abta_pin_business_idx').on(table.pinCode, table.businessCode),
  ],
)

export const businessServices = sqliteTable(
  'associated_business_to_service_entity',
  {id: id(), businessCode: business(), pinCode: site(), serviceCode: number('service_code')},
  table => [
    index('abs_service_code_idx').on(table.serviceCode),
    index('abs_pin_business_idx').on(table.pinCode, table.businessCode),
  ],
)

export const connectors = sqliteTable(
  'business_connector_entity',
  {
    id: id(),
    code: number('code'),
    businessCode: business(),
    pinCode: site(),
    name: words('name'),
    type: number('type'),
    price: number('price'),
    cablePresence: flag('cable_presence').notNull(),
    status: words('status'),
    power: number('power'),
    chargerId: words('charger_id'),
  },
  table => [
    index('bcoe_code_idx').on(table.code),
    index('bcoe_business_code_idx').on(table.businessCode),
    index('bcoe_pin_code_idx').on(table.pinCode),
    index('bcoe_charger_id_idx').on(table.chargerId),
    index('bcoe_business_pin_idx').on(table.businessCode, table.pinCode),
  ],
)

export const chargers = sqliteTable(
  'business_charger_entity',
  {id: id(), chargerId: words('charger_id'), businessCode: business(), pinCode: site()},
  table => [
    index('bce_business_code_idx').on(table.businessCode),
    index('bce_pin_code_idx').on(table.pinCode),
    index('bce_charger_id_idx').on(table.chargerId),
    index('bce_business_pin_idx').on(table.businessCode, table.pinCode),
  ],
)

export const communes = sqliteTable('communes_entity', {code: uniqueCode(), name: words('name')})

export const companies = sqliteTable('company_entity', {code: uniqueCode(), company: words('company')})

export const connectorTypes = sqliteTable('connector_entity', codeAndName)

/** The catalogue's version, and the number of rows of tables that hardly ever change. */
export const configuration = sqliteTable('configuration_entity', {
  nameEntity: text('name_entity').primaryKey(),
  version: text('version'),
  numberRecords: integer('number_records'),
  updateDateTime: now(),
})

export const dataSources = sqliteTable(
  'data_sources_entity',
  {
    id: id(),
    businessCode: business(),
    pinCode: site(),
    local: flag('local').notNull(),
    endpoint: text('endpoint'),
    parameters: jsonList<string>('parameters'),
  },
  table => [
    index('dse_business_code_idx').on(table.businessCode),
    index('dse_pin_code_idx').on(table.pinCode),
    index('dse_pin_business_idx').on(table.pinCode, table.businessCode),
  ],
)

export const schedules = sqliteTable(
  'schedules_entity',
  {id: id(), pinCode: site(), businessCode: business(), fullTime: flag('full_time').notNull().default(false)},
  table => [
    index('se_pin_code_idx').on(table.pinCode),
    index('se_business_code_idx').on(table.businessCode),
    index('se_pin_business_idx').on(table.pinCode, table.businessCode),
  ],
)

export const connectorStates = sqliteTable(
  'states_connectors_entity',
  {id: id(), pinCode: site(), businessCode: business(), status: text('status'), amount: integer('amount')},
  table => [
    index('sce_pin_code_idx').on(table.pinCode),
    index('sce_business_code_idx').on(table.businessCode),
    index('sce_pin_business_idx').on(table.pinCode, table.businessCode),
  ],
)

export const stationTypes = sqliteTable('station_type_entity', codeAndName)

export const locations = sqliteTable('location_entity', codeAndName)

export const openingHours = sqliteTable(
  'opening_hours_entity',
  {
    id: id(),
    pinCode: site(),
    businessCode: business(),
    day: words('day'),
    openingTime: text('opening_time'),
    closingTime: text('closing_time'),
  },
  table => [
    index('ohe_pin_code_idx').on(table.pinCode),
    index('ohe_business_code_idx').on(table.businessCode),
    index('ohe_pin_business_idx').on(table.pinCode, table.businessCode),
  ],
)

export const orientations = sqliteTable('orientations_entity', codeAndName)

export const pins = sqliteTable(
  'pin_entity',
  {
    code: uniqueCode(),
    commune: number('commune'),
    region: number('region'),
    address: text('address'),
    latitude: real('latitude').notNull(),
    longitude: real('longitude').notNull(),
    orientation: integer('orientation'),
    photos: jsonList<string>('photos'),
    isFavorite: flag('is_favorite').notNull().default(false),
  },
  table => [
    index('pin_code_idx').on(table.code),
    index('pin_communes_code_idx').on(table.commune),
    index('pin_region_code_idx').on(table.region),
    index('pin_orientation_code_idx').on(table.orientation),
  ],
)

export const powers = sqliteTable('power_entity', {code: uniqueCode(), name: words('name')})

/** The user's last choice in each world. */
export const preferredFilters = sqliteTable('prefered_quick_filter_entity', {
  worldCode: integer('world_code').primaryKey(),
  product: jsonList<number>('product'),
  sort: text('sort'),
})

export const fuels = sqliteTable(
  'fuel_entity',
  {
    id: id(),
    code: number('code'),
    businessCode: business(),
    pinCode: site(),
    name: text('name'),
    price: integer('price'),
  },
  table => [
    index('fuel_code_idx').on(table.code),
    index('fuel_business_code_idx').on(table.businessCode),
    index('fuel_business_pin_idx').on(table.businessCode, table.pinCode),
    index('fuel_pin_code_idx').on(table.pinCode),
  ],
)

export const quickFilters = sqliteTable('quick_filter_entity', {
  id: id(),
  worldCode: world(),
  section: words('section'),
  key: words('key'),
})

export const quickFilterOptions = sqliteTable('quick_filter_option_entity', {
  id: id(),
  keyQuickFilter: words('key_quick_filter'),
  worldCode: world(),
  code: integer('code'),
  name: words('name'),
})

export const regions = sqliteTable('regions_entity', {code: uniqueCode(), name: words('name')})

export const services = sqliteTable(
  'services_entity',
  {
    code: uniqueCode(),
    name: words('name'),
    index: number('index'),
    displayCard: flag('display_card'),
    displayDetails: flag('display_details'),
  },
  table => [index('service_code_idx').on(table.code)],
)

export const sortOptions = sqliteTable('sort_option_entity', {id: id(), worldCode: world(), name: words('name')})

export const worlds = sqliteTable('worlds_entity', {
  id: number('id').unique(),
  name: words('name'),
  businesses: jsonList<number>('businesses'),
})

export const worldRefreshes = sqliteTable('world_refresh_entity', {
  id: id(),
  worldCode: world(),
  refreshSeconds: number('refresh_seconds'),
  endpoint: words('endpoint'),
  parameter: jsonList<string>('parameter'),
})

/** Places that the user has searched for on the map. */
export const searchHistory = sqliteTable('search_history_entity', {
  id: text('id').primaryKey(),
  address: words('address'),
  lat: real('lat').notNull(),
  lon: real('lon').notNull(),
  updateDateTime: now(),
})
