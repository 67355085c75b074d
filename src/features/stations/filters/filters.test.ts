/*
 * Checks the rules of the filter controllers against mocked data: which choices depend on each
 * other, when a choice is a mere draft, when it counts as applied, and what is stored. The helpers
 * `fuelFilter` and `evFilter` load and open a fresh controller over given stations; a test then
 * makes choices and reads the result. `criteria('selected')` gives the choices in the open sheet,
 * `criteria()` the applied ones.
 */
import {beforeEach, expect, test, vi} from 'vitest'
import type {ElectroStationRecord, FuelStationRecord, StationOption} from '../data'

const options: Record<string, StationOption[]> = {}
const saved = vi.fn()
vi.mock('../data', () => ({
  countFavorites: async () => 1,
  getAdvancedFilterOptions: async (_world: number, key: string) => options[key] ?? [],
  getQuickFilterOptions: async () => numbered(7),
  getSortOptions: async () => [],
  // The stored choice with which the quick filters start. Tests below count on code 2, both as a
  // fuel and as a connector type.
  getQuickFilterSortPreference: async () => ({products: [2], sort: 'Cercanía'}),
  saveQuickFilterSortPreference: async (world: number, choice: object) => saved(world, choice),
}))

/**
 * Imported dynamically, when `options` and `saved` exist. Vitest moves `vi.mock` to the top, but
 * runs its factory only at the first import of the mocked module.
 */
const {EvAdvancedFilterController} = await import('./EvAdvancedFilterController')
const {FuelTypesSelectorController} = await import('./QuickChoices')
const {FuelAdvancedFilterController} = await import('./FuelAdvancedFilterController')

/**
 * `numbered(3)` gives the codes 1 to 3, named '1' to '3'.
 */
const numbered = (count: number) => Array.from({length: count}, (_, index) => ({code: index + 1, name: `${index + 1}`}))
const services = (...codes: number[]) => codes.map(code => ({code, name: `${code}`, displayCard: true}))

/**
 * Only these fields are filled in, hence the cast. A filter that reads another field of the record
 * needs it added here.
 */
const fuelStation = (offered: number[], isFavorite = false) =>
  ({services: services(...offered), agreements: [], isFavorite}) as unknown as FuelStationRecord
const evStation = (offered: number[]) => ({services: services(...offered), isFavorite: true}) as ElectroStationRecord

beforeEach(() => {
  saved.mockClear()
  // A key that is not in this list gets no options, through the `?? []` in the mock.
  for (const key of ['tipo', 'orientacion', 'servicios', 'convenios', 'productos-potencia', 'productos-estado'])
    options[`negociosAsociados-${key}`] = numbered(3)
})

/**
 * The search returns the same stations whatever is selected. By default a single favourite offers
 * services 1 and 2, so service 3 is offered nowhere.
 */
async function fuelFilter(found = [fuelStation([1, 2], true)]) {
  const onApplied = vi.fn(async () => {})
  const filter = new FuelAdvancedFilterController(async () => found, onApplied)
  await filter.load()
  await filter.open()
  return {filter, onApplied}
}

test('any other fuel filter also selects "only Orvel", which stays selected without it', async () => {
  const {filter} = await fuelFilter()
  // On and off again: the services end up empty, but `onlyOwn` stays true from the first tap.
  await filter.toggle('services', 1)
  await filter.toggle('services', 1)
  expect(filter.criteria('selected')).toMatchObject({onlyOwn: true, services: []})
})

test('only stations on a highway have an orientation, and another kind of station clears it', async () => {
  const {filter} = await fuelFilter()
  await filter.toggleStationType(1)
  await filter.selectFuelOrientation(2)
  expect([filter.orientationVisible, filter.criteria('selected').orientation]).toEqual([true, 2])
  // Type 2 must reset the orientation and not just hide it, or an invisible choice would go on
  // filtering.
  await filter.toggleStationType(2)
  expect([filter.orientationVisible, filter.criteria('selected').orientation]).toEqual([false, undefined])
})

test('options that no station offers are disabled and deselected, and the map stays unchanged until they are applied', async () => {
  const {filter, onApplied} = await fuelFilter([fuelStation([1])])
  // The single station offers service 1 alone. Service 2 is therefore deselected again after the
  // tap, and disabled like service 3.
  await filter.toggle('services', 2)
  expect(filter.sections.lists.services.map(({selected, enabled}) => [selected, enabled])).toEqual([
    [false, true],
    [false, false],
    [false, false],
  ])
  expect(onApplied).not.toHaveBeenCalled()
})

test('choices that were not applied are dropped; applied ones are restored and counted', async () => {
  const {filter, onApplied} = await fuelFilter()
  await filter.toggle('services', 1)
  await filter.toggleGeneral(2)
  await filter.applyFuelAdvancedFilter()
  // Two taps count as 3, because "only Orvel" was selected along with them.
  expect([filter.appliedCount, onApplied.mock.calls.length]).toEqual([3, 1])

  await filter.open()
  await filter.toggle('services', 2)
  await filter.open()
  expect(filter.criteria('selected').services).toEqual([1])

  await filter.clearFuelAdvancedFilter()
  // Nothing is left to clear the second time, so `onApplied` has run twice in all: for applying
  // and for the first clearing.
  await filter.clearFuelAdvancedFilter()
  expect([filter.appliedCount, onApplied.mock.calls.length]).toEqual([0, 2])
})

test('a second tap on "Filtrar" changes nothing', async () => {
  const {filter} = await fuelFilter()
  await filter.toggle('services', 1)
  // Both calls start before either has finished, as with a quick double tap.
  await Promise.all([filter.applyFuelAdvancedFilter(), filter.applyFuelAdvancedFilter()])
  expect(filter.criteria().services).toEqual([1])
})

test('a fuel that is no longer sold gives way to the usual one', async () => {
  const fuels = new FuelTypesSelectorController(async () => {})
  await fuels.load()
  expect(fuels.code).toBe(2)
  // No selection is made here: `code` falls back from 2 to 1 as soon as 2 is missing from the
  // options.
  fuels.options = numbered(1)
  expect([fuels.code, fuels.isUsual]).toEqual([1, true])
})

async function evFilter(find = async () => [evStation([1, 2, 3])]) {
  const onApplied = vi.fn(async () => {})
  const filter = new EvAdvancedFilterController(find, onApplied)
  await filter.load()
  await filter.open()
  // A function, so that each call reads the state after the latest tap.
  const locations = () => filter.sections.lists.location.map(({selected, enabled}) => [selected, enabled])
  return {filter, onApplied, locations}
}

/**
 * Location 1 is selected and the others are locked.
 */
const held = [
  [true, true],
  [false, false],
  [false, false],
]

test('filtering by highway or services limits the location to service stations until both are deselected', async () => {
  const {filter, locations} = await evFilter()
  await filter.onFirstSectionSwitch(3)
  expect(locations()).toEqual(held)
  // The service goes on and off while switch 3 still holds the limit. Only without both are
  // locations 2 and 3 enabled again, and 1 stays selected.
  await filter.toggleOption('services', 1)
  await filter.toggleOption('services', 1)
  expect(locations()).toEqual(held)
  await filter.onFirstSectionSwitch(3)
  expect(locations()).toEqual([
    [true, true],
    [false, true],
    [false, true],
  ])
})

test('the default state of connectors does not count as a filter, but "available" does', async () => {
  const {filter} = await evFilter()
  await filter.clearConnectorTypes()
  await filter.open()
  expect([filter.filterEnabled, filter.criteria('selected').anyStatus]).toEqual([false, true])
  await filter.selectSingleOption('availability', 2)
  await filter.applyEvAdvancedFilter()
  expect([filter.appliedCount, filter.criteria().anyStatus]).toEqual([1, false])
})

test('connector types are restored from the last visit and stored for the next one', async () => {
  const {filter} = await evFilter()
  expect(filter.connectorCodes).toEqual([2])
  await filter.toggleOption('connectors', 5)
  await filter.applyEvAdvancedFilter()
  expect(saved).toHaveBeenLastCalledWith(3, {products: [2, 5]})
})

test('if no station matches, all services are deselected and the stations are searched again', async () => {
  const find = vi.fn(async (): Promise<ElectroStationRecord[]> => [])
  const {filter, locations} = await evFilter(find)
  // Forgets the searches made while loading and opening, so the 2 below belongs to this tap: one
  // search with service 1 and one after deselecting.
  find.mockClear()
  await filter.toggleOption('services', 1)
  expect(filter.criteria('selected').services).toEqual([])
  expect(locations().every(([, enabled]) => enabled)).toBe(true)
  expect(find).toHaveBeenCalledTimes(2)
})
