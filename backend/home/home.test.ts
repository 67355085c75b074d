/*
 * Collects the localhost links from two backend answers and fetches each of them.
 */
import {expect, test} from 'vitest'
import {runBackend} from '../test/backend'

const backend = runBackend()

test('every picture and page to which home links exists', async () => {
  const phone = await backend.phone().signIn()
  const told = [await phone.people('telefono/personas/validaequipo'), await phone.fetch('GET', '/local/remote-config')]
  const links = new Set(JSON.stringify(told).match(/http:\/\/localhost:[^"\\]+/g))
  // Without this, a pattern that matches nothing would let the test pass with no link fetched.
  expect(links.size).toBeGreaterThan(20)
  const missing = await Promise.all([...links].map(async link => ((await fetch(link)).ok ? [] : [link])))
  expect(missing.flat()).toEqual([])
})
