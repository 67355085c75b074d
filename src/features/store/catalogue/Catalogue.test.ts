/*
 * Runs `installCatalogue` against SQLite databases held in memory. `pack` builds a database file
 * and packs it the way the catalogue expects it, gzipped and in base64; the mocked
 * `replaceDatabase` then opens the unpacked bytes. `open` is shared by all tests and holds the
 * connection opened last.
 */
import {gzipSync} from 'node:zlib'
import Database from 'better-sqlite3'
import {expect, test, vi} from 'vitest'
import {memoryDatabase} from '@test/database'

let open: Database.Database | undefined
vi.mock('@/platform/storage/database', () => ({
  replaceDatabase: vi.fn(async (_name: string, content: Uint8Array) => {
    // Imitates a disk with room for one catalogue: after the second install the first connection
    // is closed, so `first` can only answer if it puts its own file back.
    open?.close()
    return memoryDatabase((open = new Database(Buffer.from(content))))
  }),
}))

const {installCatalogue} = await import('./Catalogue')

/** A store with one product on its shelves. */
function pack(name: string, price: number) {
  // No other table exists, so menus and categories come out empty and prices are read from the
  // shelves alone.
  const file = new Database(':memory:')
  file.exec('CREATE TABLE itemsScan (codigoInterno, nombre, precio, upc, sku, firma, categoriaNombre, categoriaId)')
  file.prepare("INSERT INTO itemsScan VALUES ('G1', ?, ?, '780', '300', '', '', '')").run(name, price)
  return gzipSync(file.serialize()).toString('base64')
}

test('a store below another one still queries its own catalogue', async () => {
  const first = await installCatalogue(pack('Agua', 1000))
  const second = await installCatalogue(pack('Agua', 1200))
  expect(await second.findByBarcode('780')).toMatchObject({precio: 1200})
  expect(await first.findByBarcode('780')).toMatchObject({precio: 1000})
  expect(await second.pricesOf(['G1'])).toEqual(new Map([['G1', 1200]]))
})

test('a damaged catalogue can’t be opened, and the next one can', async () => {
  await expect(installCatalogue('bm90aGluZw==')).rejects.toThrow()
  expect(await (await installCatalogue(pack('Jugo', 900))).findByBarcode('780')).toMatchObject({nombre: 'Jugo'})
})
