import {getTableColumns, is, SQL, sql, type Column} from 'drizzle-orm'
import {
  customType,
  getTableConfig,
  integer,
  SQLiteAsyncDialect,
  SQLiteColumn,
  type SQLiteTable,
} from 'drizzle-orm/sqlite-core'
import {drizzle, type SqliteRemoteDatabase} from 'drizzle-orm/sqlite-proxy'
import {selfRepairingFile} from './selfRepairingFile'
import type {Connection, DatabaseFile, Statement} from './sqlConnection'

export type Tables = SqliteRemoteDatabase

type Declaration = {
  open: () => Promise<DatabaseFile>
  tables: SQLiteTable[]
  version: number
  /** Returns the statements that migrate a file of an earlier version. */
  upgrade: (from: number) => string[]
}

/**
 * A database whose tables are declared with Drizzle: the statements that create them and the types of their rows follow
 * from the declaration. The first query opens the file.
 */
export function localTables({open, tables, version, upgrade}: Declaration) {
  const reach = selfRepairingFile({open, prepare})
  let lastTransaction: Promise<unknown> = Promise.resolve()
  let questions: Promise<unknown> = Promise.resolve()

  /**
   * Runs a query after the open transaction, so that it does not become part of it. Queries don't wait for each other.
   */
  function question<Result>(task: (connection: Connection) => Promise<Result>): Promise<Result> {
    const answer = lastTransaction.then(() => reach(task))
    // Keeps only the completion: a chain of the results would hold all of them in memory.
    questions = Promise.allSettled([questions, answer]).then(() => undefined)
    return answer
  }

  function alone<Result>(task: (connection: Connection) => Promise<Result>): Promise<Result> {
    const turn = Promise.all([lastTransaction, questions]).then(() => reach(task))
    lastTransaction = turn.then(
      () => undefined,
      () => undefined,
    )
    return turn
  }

  async function prepare(file: Connection) {
    const [[stored]] = (await file.all('PRAGMA user_version;', [])) as [[number]]
    if (stored === version) return
    const steps = stored === 0 ? creationOf(tables) : upgrade(stored)
    // In a transaction, so that the file is unchanged if the app is closed meanwhile.
    await transact(file, file => file.run([...steps, `PRAGMA user_version = ${version};`].join('\n')))
  }

  return {
    db: ask(question),
    /**
     * Runs all steps or none. The steps must use the `db` that is passed to them: the outer `db` would wait for this
     * transaction for ever.
     */
    transaction: <Result>(steps: (db: Tables) => Promise<Result>): Promise<Result> =>
      alone(file => transact(file, file => steps(ask(task => task(file))))),
  }
}

const ask = (reach: <Result>(task: (file: Connection) => Promise<Result>) => Promise<Result>): Tables =>
  drizzle((text, values, method) =>
    reach(async file => {
      if (method === 'run') await file.run(text, values)
      const rows = method === 'run' ? [] : await file.all(text, values)
      return {rows: method === 'get' ? (rows[0] as unknown[]) : rows}
    }),
  )

/**
 * Runs all steps or none. Writes wait for the next query or the end of the transaction and are sent together with it,
 * because a message to the database's thread takes longer than most statements.
 */
async function transact<Result>(file: Connection, steps: (file: Connection) => Promise<Result>): Promise<Result> {
  let written: Statement[] = [['BEGIN IMMEDIATE;', []]]
  const send = () => {
    const statements = written
    written = []
    return file.runAll(statements)
  }
  const note = async (...statements: Statement[]) => void written.push(...statements)
  try {
    const result = await steps({
      run: (text, values = []) => note([text, values]),
      runAll: statements => note(...statements),
      async all(text, values) {
        await send()
        return file.all(text, values)
      },
    })
    await note(['COMMIT;', []])
    await send()
    return result
  } catch (error) {
    // The rollback fails when the transaction has not even begun.
    await file.run('ROLLBACK;').catch(() => {})
    throw error
  }
}

/** A boolean, stored as 1 or 0. */
export const flag = (name: string) => integer(name, {mode: 'boolean'})

/** A list, stored as JSON. */
export const jsonList = <Item>(name: string) =>
  customType<{data: Item[]; driverData: string}>({
    dataType: () => 'text',
    toDriver: list => JSON.stringify(list),
    fromDriver(text) {
      const list: unknown = JSON.parse(text)
      if (!Array.isArray(list)) throw new TypeError(`${name}: list expected`)
      return list as Item[]
    },
  })(name)

/** Returns the statements that create the tables, then their indexes. */
export const creationOf = (tables: SQLiteTable[]) => [...tables.map(creationOfTable), ...tables.flatMap(indexesOf)]

function creationOfTable(table: SQLiteTable): string {
  const {name, columns} = getTableConfig(table)
  const key = columns.find(column => column.primary && !isCounted(column))
  const parts = [...columns.map(definitionOf), ...(key ? [`PRIMARY KEY ("${key.name}")`] : [])]
  return `CREATE TABLE IF NOT EXISTS "${name}" (${parts.join(', ')});`
}

export function definitionOf(column: SQLiteColumn): string {
  return [
    `"${column.name}" ${column.getSQLType().toUpperCase()}`,
    column.notNull ? 'NOT NULL' : 'NULL',
    column.default !== undefined && `DEFAULT ${defaultOf(column)}`,
    column.isUnique && 'UNIQUE',
    isCounted(column) && 'PRIMARY KEY AUTOINCREMENT',
    column.dataType === 'boolean' && `CHECK ("${column.name}" IN (0, 1))`,
  ]
    .filter(Boolean)
    .join(' ')
}

const isCounted = (column: Column) => 'autoIncrement' in column && !!column.autoIncrement

function defaultOf(column: SQLiteColumn): string {
  const value: unknown = column.default
  if (is(value, SQL)) return `(${new SQLiteAsyncDialect().sqlToQuery(value).sql})`
  return String(column.mapToDriverValue(value))
}

const indexesOf = (table: SQLiteTable) =>
  getTableConfig(table).indexes.map(({config}) => {
    const columns = config.columns.map(column => (is(column, SQLiteColumn) ? column.name : ''))
    // `index` is a keyword of SQL.
    const names = columns.map(name => (name === 'index' ? '"index"' : name))
    return `CREATE INDEX IF NOT EXISTS ${config.name} ON ${getTableConfig(table).name} (${names.join(', ')});`
  })

type Writing = {
  /** Keeps existing rows with the same key. Without this option such a row makes the whole statement fail. */
  keepsExisting?: boolean
}

/** Inserts any number of rows with one statement, which is hundreds of times faster than one statement for each row. */
export async function insertAll<Table extends SQLiteTable>(
  db: Tables,
  table: Table,
  rows: Table['$inferInsert'][],
  {keepsExisting = false}: Writing = {},
): Promise<void> {
  if (!rows.length) return
  const given = Object.entries(getTableColumns(table)).filter(([field]) =>
    rows.some(row => (row as Record<string, unknown>)[field] !== undefined),
  )
  refuseIncomplete(table, rows)
  const values = rows.map(row =>
    given.map(([field, column]) => {
      const value = (row as Record<string, unknown>)[field] ?? null
      return value === null ? null : column.mapToDriverValue(value)
    }),
  )
  await insertJson(
    db,
    table,
    given.map(([field]) => field),
    JSON.stringify(values),
    {keepsExisting},
  )
}

/** Inserts rows that were prepared elsewhere, as JSON: a list of rows, each a list of the values of `fields`. */
export async function insertJson(
  db: Tables,
  table: SQLiteTable,
  fields: readonly string[],
  rows: string | Uint8Array,
  {keepsExisting = false}: Writing = {},
): Promise<void> {
  const columns = getTableColumns(table)
  const names = sql.join(
    fields.map(field => sql.identifier(columns[field]!.name)),
    sql`, `,
  )
  const picks = sql.raw(fields.map((_, index) => `value ->> ${index}`).join(', '))
  const insert = sql.raw(keepsExisting ? 'INSERT OR IGNORE INTO' : 'INSERT INTO')
  const list = typeof rows === 'string' ? rows : sql`CAST(${rows} AS TEXT)`
  await db.run(sql`${insert} ${table} (${names}) SELECT ${picks} FROM json_each(${list})`)
}

export class RefusedRow extends Error {}

/** Throws with the names of the fields that a row lacks, before anything is written. */
function refuseIncomplete(table: SQLiteTable, rows: object[]): void {
  const missing = Object.entries(getTableColumns(table))
    .filter(([field, {notNull, hasDefault, primary, dataType}]) => {
      if (!notNull) return false
      const isFilledByDatabase = hasDefault || (primary && dataType === 'number')
      return (rows as Record<string, unknown>[]).some(
        ({[field]: value}) => value === null || (value === undefined && !isFilledByDatabase),
      )
    })
    .map(([field]) => field)
  if (missing.length) throw new RefusedRow(`${getTableConfig(table).name} needs ${missing.join(', ')}`)
}
