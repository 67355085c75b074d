import Database from 'better-sqlite3'

/** The database files of a phone, which outlive the app. */
export class Databases {
  /** The storage is full: no file can grow, and SQLite has no room for a journal. */
  isFull = false
  private readonly files = new Map<string, Database.Database>()
  private readonly damaged = new Set<string>()

  /** Opens a database file. `written` replaces its content. */
  open(path: string, written?: Uint8Array) {
    const database = written ? new Database(Buffer.from(written)) : (this.files.get(path) ?? new Database(':memory:'))
    this.files.set(path, database)
    let journal = 'delete'
    const check = (statement: string) => {
      if (this.damaged.has(path) && !/secure_delete/.test(statement)) throw new Error('file is not a database')
      journal = /journal_mode = (\w+)/i.exec(statement)?.[1]?.toLowerCase() ?? journal
      if (this.isFull) refuseGrowth(database)
      const isWrite = /^\s*(insert|update|delete)/i.test(statement)
      if (this.isFull && isWrite && journal !== 'memory') throw new Error('database or disk is full')
    }
    return {
      exec(text: string) {
        check(text)
        database.exec(text)
      },
      isInTransaction: () => database.inTransaction,
      prepare(text: string) {
        check(text)
        const statement = database.prepare(text)
        const columns = statement.reader ? statement.columns().map(({name}) => name) : []
        return {
          columns,
          run(values: unknown[] | object) {
            const given = Array.isArray(values) ? [...values] : [{...values}]
            if (statement.reader) return {changes: 0, lastInsertRowId: 0, rows: statement.raw().all(...given)}
            const {changes, lastInsertRowid} = statement.run(...given)
            return {changes, lastInsertRowId: Number(lastInsertRowid), rows: []}
          },
        }
      },
    }
  }

  delete(path: string) {
    this.files.delete(path)
    this.damaged.delete(path)
  }

  /** Makes all existing files unreadable. */
  damage() {
    for (const path of this.files.keys()) this.damaged.add(path)
  }

  secrets(): string[] {
    return (this.ofSecrets?.prepare('select key from secure').all() ?? []).map(row => (row as {key: string}).key)
  }

  forgetSecrets(kind: string) {
    this.ofSecrets?.prepare('delete from secure where key like ?').run(`${kind}%`)
  }

  private get ofSecrets() {
    return [...this.files].find(([path]) => path.endsWith('.wy'))?.[1]
  }
}

function refuseGrowth(database: Database.Database) {
  const pages = Number(database.pragma('page_count', {simple: true}))
  database.pragma(`max_page_count = ${Math.max(1, pages)}`)
}
