/*
 * Guards the layouts of the local databases by comparing each one's version and a digest of its
 * schema with recorded values. Real feature code creates the tables, in memory.
 */
import {createHash} from 'node:crypto'
import Database from 'better-sqlite3'
import {expect, test, vi} from 'vitest'
import {memoryDatabase} from '../test/database'

const files: Record<string, Database.Database> = {}
// Keeps each opened database by name, so the test can inspect what the features created.
vi.mock('@/platform/storage/database', () => ({
  openDatabase: async (name: string) => memoryDatabase((files[name] = new Database(':memory:'))),
  leaveDatabase: async () => {},
}))

const {db: stations} = await import('@/features/stations/data/stationsFile')
const {findPointsFrom} = await import('@/features/courier/points/pointsFile')
const {forgetCarts} = await import('@/features/store/cart/savedCarts')

// Installed apps keep their database files: only a new version adds a column there.
test('a changed database layout needs a new version and a step in `upgrade`', async () => {
  // Each call makes a feature open its database. The order matters, because the layouts are
  // compared in the order of opening.
  await stations.run('SELECT 1')
  await findPointsFrom({latitude: 0, longitude: 0})
  await forgetCarts()

  const layouts = Object.entries(files).map(([name, file]) => {
    // Sorted by name, so the order in which tables are created doesn't change the digest.
    const made = file.prepare('SELECT sql FROM sqlite_master ORDER BY name').pluck().all().join('\n')
    const digest = createHash('sha256').update(made).digest('hex').slice(0, 12)
    return `${name}, version ${String(file.pragma('user_version', {simple: true}))}: ${digest}`
  })
  expect(layouts).toEqual([
    'orvel_map_db.sqlite, version 2: 8e7e1176dcb4',
    'nimboExpress.db, version 1: 5e74cd3faa89',
    'shopping_cart.db, version 1: 80d77d698ddf',
  ])
})
