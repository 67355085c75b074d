import {observable, runInAction} from 'mobx'
import {expect, test} from 'vitest'
import {CatalogSearchController} from './CatalogSearchController'

test('the search shows the whole catalogue as soon as there is one; only a query can find nothing', () => {
  const catalogue = observable({products: undefined as string[] | undefined})
  const search = new CatalogSearchController(catalogue)
  const stop = search.start()
  expect(search.state.kind).toBe('loading')
  runInAction(() => (catalogue.products = []))
  expect(search.state).toEqual({kind: 'success', query: '', products: []})
  search.show('café', [])
  expect(search.state).toEqual({kind: 'empty', query: 'café'})
  runInAction(() => (catalogue.products = ['té']))
  expect(search.state.kind).toBe('empty')
  search.show('', ['té'])
  stop()
  runInAction(() => (catalogue.products = ['té', 'café']))
  expect(search.state).toMatchObject({products: ['té']})
})
