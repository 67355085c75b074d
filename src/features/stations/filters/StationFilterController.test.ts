/*
 * Tests how the map's advanced filters react to quick filters, to applied choices and to options
 * that fail to load. Most tests use a controller whose lists, except the fixed general one, hold
 * options 1, 2, 5 and 7.
 */
import {expect, test, vi} from 'vitest'
import {StationFilterController, type FilterOption} from './StationFilterController'

const option = (id: number): FilterOption => ({id, name: `${id}`, applied: false, selected: false, enabled: true})

async function filters() {
  const onApplied = vi.fn()
  // Each call creates new options, so a mark in one list doesn't show up in another.
  const controller = new StationFilterController(async () => [1, 2, 5, 7].map(option), onApplied)
  await controller.load()
  const applied = (list: keyof typeof controller.lists) =>
    controller.lists[list].filter(({applied}) => applied).map(({id}) => id)
  return {controller, applied, onApplied}
}

test('the quick filter applies exactly its products; letting them go leaves none, and any state', async () => {
  const {controller, applied, onApplied} = await filters()
  controller.onFilterEvent({ids: [5, 7], applies: true, clears: false})
  expect(applied('productType')).toEqual([5, 7])
  controller.onFilterEvent({ids: [], applies: false, clears: true})
  expect(applied('productType')).toEqual([])
  // With no state selected, the controller falls back to 1, the state "all".
  expect(applied('productState')).toEqual([1])
  expect(onApplied).toHaveBeenCalledTimes(2)
})

// State 1 counts as no filter although it is applied, while state 2 does count.
test.each([
  ['general', 2, true, false],
  ['general', 3, true, true],
  ['productState', 2, true, false],
  ['productState', 1, false, false],
] as const)('%s option %i: some filter counts: %s, only the highway: %s', async (list, id, any, highway) => {
  const {controller} = await filters()
  controller.lists[list].find(candidate => candidate.id === id)!.selected = true
  controller.applySelectedFilters()
  expect([controller.anyFilterApplied, controller.onlyHighway]).toEqual([any, highway])
})

test('options that cannot be read cost nothing but themselves', async () => {
  // Only the services fail. Their list stays empty, and `load` still resolves with the others
  // filled.
  const controller = new StationFilterController(
    async kind => (kind.endsWith('servicios') ? Promise.reject(new Error('locked')) : [option(1)]),
    () => {},
  )
  await controller.load()
  expect([controller.lists.services, controller.lists.business]).toEqual([[], [option(1)]])
})
