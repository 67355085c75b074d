import {mkdtempSync, readFileSync, rmSync, writeFileSync} from 'node:fs'
import {tmpdir} from 'node:os'
import {join} from 'node:path'
import Database from 'better-sqlite3'
import {eq} from 'drizzle-orm'
import {index, sqliteTable, text} from 'drizzle-orm/sqlite-core'
import {expect, test} from 'vitest'
import {memoryDatabase} from '@test/database'
import {flag, insertAll, jsonList, localTables, RefusedRow} from './localTables'
import type {Statement} from './sqlConnection'
import {pause} from '@/values/pause'

const cars = sqliteTable(
  'car',
  {
    plate: text('plate').notNull().unique(),
    isParked: flag('is_parked').notNull().default(false),
    drivers: jsonList<string>('drivers'),
  },
  table => [index('car_idx').on(table.plate)],
)

const upgrade = () => ['ALTER TABLE "car" ADD COLUMN "drivers" TEXT NULL;']

function carsIn(file = new Database(':memory:'), connection = memoryDatabase(file)) {
  const open = async () => ({...connection, discard: async () => {}})
  return {file, ...localTables({open, tables: [cars], version: 2, upgrade})}
}

test('a file whose creation was interrupted is created again by the next query', async () => {
  const file = new Database(':memory:')
  const sound = memoryDatabase(file)
  let fails = true
  const connection = {
    ...sound,
    async runAll(statements: Statement[]) {
      const until = fails ? statements.findIndex(([text]) => text.startsWith('CREATE')) + 1 : undefined
      await sound.runAll(statements.slice(0, until))
      if (fails) throw new Error('The app was ended')
    },
  }
  const {db} = carsIn(file, connection)
  await expect(db.select().from(cars)).rejects.toThrow()
  expect(file.prepare('select name from sqlite_master').all()).toEqual([])
  fails = false
  expect(await db.select().from(cars)).toEqual([])
})

test('a file of an earlier version keeps its rows', async () => {
  const file = new Database(':memory:')
  file.exec('create table car (plate text not null unique, is_parked integer not null); pragma user_version = 1')
  file.exec("insert into car values ('KLBC42', 1)")
  const {db} = carsIn(file)
  expect(await db.select().from(cars)).toEqual([{plate: 'KLBC42', isParked: true, drivers: null}])
  expect(file.pragma('user_version', {simple: true})).toBe(2)
})

test('a file without a version keeps its rows', async () => {
  const file = new Database(':memory:')
  file.exec('create table car (plate text, is_parked int, drivers text); create index car_idx on car (plate)')
  file.exec("insert into car values ('KLBC42', 1, null)")
  expect(await carsIn(file).db.select().from(cars)).toHaveLength(1)
})

test.each([
  ['is not a database', 0],
  ['has lost some of its rows', 3 * 4096],
])('a file that %s is created again, once for all concurrent queries', async (_, from) => {
  const folder = mkdtempSync(join(tmpdir(), 'cars-'))
  const path = join(folder, 'cars.db')
  let made = 0
  const open = async () => {
    const file = new Database(path)
    const discard = async () => {
      made++
      file.close()
      rmSync(path)
    }
    return {...memoryDatabase(file), discard}
  }
  const tables = () => localTables({open, tables: [cars], version: 2, upgrade})
  const plates = Array.from({length: 2000}, (_, index) => ({plate: `KLBC${index}`}))
  await insertAll(tables().db, cars, plates)
  const content = readFileSync(path)
  writeFileSync(path, content.fill(7, from))
  const {db} = tables()
  const found = await Promise.all([db.select().from(cars), db.select().from(cars)])
  expect([found, made]).toEqual([[[], []], 1])
  await insertAll(db, cars, [{plate: 'KLBC42'}])
  expect(await tables().db.select().from(cars)).toHaveLength(1)
  rmSync(folder, {recursive: true})
})

test('after the browser has closed the file, a transaction runs again from its start', async () => {
  const file = new Database(':memory:')
  let isClosed = false
  const open = async () => {
    const isAgain = isClosed
    const sound = () => {
      if (isClosed && !isAgain) throw new Error('Error: The browser has closed the file')
      return memoryDatabase(file)
    }
    return {
      all: async (text: string, values: unknown[]) => sound().all(text, values),
      run: async (text: string, values?: unknown[]) => sound().run(text, values),
      runAll: async (statements: Statement[]) => sound().runAll(statements),
      discard: () => Promise.reject(new Error('The file was not damaged')),
    }
  }
  const {db, transaction} = localTables({open, tables: [cars], version: 2, upgrade})
  await insertAll(db, cars, [{plate: 'KLBC42'}, {plate: 'RSTV18'}])
  await transaction(async db => {
    await db.delete(cars).where(eq(cars.plate, 'KLBC42'))
    await db.select().from(cars)
    if (!isClosed) file.exec('ROLLBACK')
    isClosed = true
    await db.update(cars).set({isParked: true})
  })
  expect(await db.select().from(cars)).toEqual([{plate: 'RSTV18', isParked: true, drivers: null}])
})

test('with full storage rows can still be changed and deleted, and new ones are rejected', async () => {
  const file = new Database(':memory:')
  const sound = memoryDatabase(file)
  let journal = 'TRUNCATE'
  let isFull = false
  const run = async (text: string, values?: unknown[]) => {
    journal = /journal_mode = (\w+)/.exec(text)?.[1] ?? journal
    if (isFull && journal !== 'MEMORY' && /^(insert|update|delete)/i.test(text))
      throw new Error('Error code 13: database or disk is full')
    await sound.run(text, values)
  }
  const runAll = async (statements: Statement[]) => {
    for (const [text, values] of statements) await run(text, values)
  }
  const {db, transaction} = carsIn(file, {...sound, run, runAll})
  await insertAll(db, cars, [{plate: 'KLBC42'}, {plate: 'RSTV18'}, {plate: 'WXYZ55'}])
  isFull = true
  file.pragma(`max_page_count = ${Number(file.pragma('page_count', {simple: true}))}`)

  await db.delete(cars).where(eq(cars.plate, 'KLBC42'))
  await transaction(async db => {
    await db.update(cars).set({isParked: true})
    await db.delete(cars).where(eq(cars.plate, 'RSTV18'))
  })
  const many = Array.from({length: 2000}, (_, index) => ({plate: `KLBC${index}`}))
  await expect(insertAll(db, cars, many)).rejects.toThrow()
  expect(await db.select().from(cars)).toEqual([{plate: 'WXYZ55', isParked: true, drivers: null}])
  expect(journal).toBe('TRUNCATE')
})

test('other queries wait until a transaction has ended, and a failed transaction changes nothing', async () => {
  const {db, transaction} = carsIn()
  const failing = transaction(async db => {
    await insertAll(db, cars, [{plate: 'KLBC42'}])
    await pause(10)
    throw new Error('No more room')
  })
  const others = db.select().from(cars)
  await expect(failing).rejects.toThrow('No more room')
  expect(await others).toEqual([])

  const twice = transaction(async db => {
    for (const plate of ['KLBC42', 'KLBC42', 'RSTV18']) await insertAll(db, cars, [{plate}])
  })
  await expect(twice).rejects.toThrow('UNIQUE')
  expect(await db.select().from(cars)).toEqual([])
})

test('an incomplete row is rejected with the names of its missing fields', async () => {
  const {db} = carsIn()
  const drivers = ['Ana "la rápida"', '']
  await insertAll(db, cars, [
    {plate: 'KLBC42', isParked: true, drivers},
    {plate: 'RSTV18', isParked: false},
  ])
  expect(await db.select().from(cars)).toEqual([
    {plate: 'KLBC42', isParked: true, drivers},
    {plate: 'RSTV18', isParked: false, drivers: null},
  ])
  const lacking = {drivers: []} as unknown as typeof cars.$inferInsert
  await expect(insertAll(db, cars, [lacking])).rejects.toThrow(new RefusedRow('car needs plate'))
})
