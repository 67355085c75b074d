/* Types of the few parts of wa-sqlite that the database worker uses. Expo's SQLite brings the library along. */

declare module 'wa-sqlite/wa-sqlite' {
  const load: (options: {locateFile: () => string}) => Promise<unknown>
  export default load
}

declare module 'wa-sqlite/sqlite-api' {
  type Statement = number
  export const Factory: (module: unknown) => {
    vfs_register(files: object, isUsual: boolean): void
    open_v2(file: string): Promise<number>
    exec(database: number, text: string, onRow?: (row: unknown[]) => void): Promise<number>
    close(database: number): Promise<number>
    deserialize(database: number, schema: 'main', content: Uint8Array): number
    statements(database: number, text: string): AsyncIterable<Statement>
    bind_collection(statement: Statement, values: unknown[]): void
    step(statement: Statement): Promise<number>
    row(statement: Statement): unknown[]
  }
}

declare module 'wa-sqlite/AccessHandlePoolVFS' {
  /** A view of the WebAssembly memory, which may move. */
  export type FileData = Pick<Uint8Array, 'subarray'>

  export class AccessHandlePoolVFS {
    constructor(folder: string, module: unknown)
    isReady(): Promise<boolean>
    getCapacity(): number
    addCapacity(files: number): Promise<number>
    close(): void
    jOpen(name: string, file: number, flags: number, usedFlags: DataView): number
    jWrite(file: number, data: FileData, at: number): number
    jRead(file: number, data: FileData, at: number): number
    jTruncate(file: number, size: number): number
    jSync(file: number, flags: number): number
    jFileSize(file: number, size: DataView): number
    jClose(file: number): number
    jDelete(name: string, isSynced: number): number
  }
}

declare module 'wa-sqlite/MemoryVFS' {
  export const MemoryVFS: {create(name: string, module: unknown): Promise<object>}
}
