import {afterEach, expect, test, vi} from 'vitest'
import {findAddress, searchPlace, suggestPlaces} from './mapPlaces'

const answer = (body: object) => vi.stubGlobal('fetch', async () => Response.json(body))
const geometry = {location: {lat: -33.4, lng: -70.6}}

afterEach(() => void vi.unstubAllGlobals())

test('a place that is not found is no failure, but a refused request is one', async () => {
  answer({status: 'ZERO_RESULTS', predictions: [], results: []})
  expect([await suggestPlaces('Ñuñoa'), await searchPlace('Ñuñoa')]).toEqual([[], undefined])
  answer({status: 'OVER_QUERY_LIMIT', predictions: [], results: []})
  await expect(suggestPlaces('Ñuñoa')).rejects.toThrow('OVER_QUERY_LIMIT')
  await expect(searchPlace('Ñuñoa')).rejects.toThrow('OVER_QUERY_LIMIT')
})

test('a place is found without the parts of its address', async () => {
  answer({status: 'OK', result: {geometry}})
  const place = {latitude: -33.4, longitude: -70.6}
  expect(await findAddress('p1')).toEqual({...place, street: '', number: '', commune: ''})
})
