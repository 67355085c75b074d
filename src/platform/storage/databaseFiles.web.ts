import {AccessHandlePoolVFS, type FileData} from 'wa-sqlite/AccessHandlePoolVFS'

type Writing = {file: number; from: number; to: number; pieces: Uint8Array[]}

const maxWriteBytes = 8 * 1024 * 1024
/** `SQLITE_IOERR` */
const ioError = 10
/** `SQLITE_OPEN_MAIN_DB | SQLITE_OPEN_CREATE` */
const newDatabase = 0x104
/** Id of an empty file that is open as long as all others are. SQLite's own ids are addresses. */
const probe = 0

/**
 * Joins consecutive writes into one, because each access to a file is slow in browsers and SQLite writes a page in
 * three steps. The order of writes is kept, so that the journal is complete if the app is closed.
 */
export class DatabaseFiles extends AccessHandlePoolVFS {
  private waiting: Writing | undefined
  /** Set after a failure, for example without storage left: from then on SQLite learns at once which write fails. */
  private writesAtOnce = false

  override async isReady(): Promise<boolean> {
    await super.isReady()
    return super.jOpen('probe', probe, newDatabase, new DataView(new ArrayBuffer(4))) === 0
  }

  /** Safari closes all files when iOS ends its network process, for example while the app is in the background. */
  areOpen(): boolean {
    return this.access(() => super.jFileSize(probe, new DataView(new ArrayBuffer(8)))) === 0
  }

  override jWrite(file: number, data: FileData, at: number): number {
    if (this.writesAtOnce) return this.write(file, data, at)
    const piece = data.subarray().slice()
    const {waiting} = this
    if (waiting?.file === file && waiting.to === at && at - waiting.from < maxWriteBytes) {
      waiting.pieces.push(piece)
      waiting.to += piece.length
      return 0
    }
    const result = this.settle()
    if (!result) this.waiting = {file, from: at, to: at + piece.length, pieces: [piece]}
    return result
  }

  private write(file: number, data: FileData, at: number): number {
    let result = ioError
    try {
      result = super.jWrite(file, data, at)
    } catch {
      // When a write fails, some browsers throw, and others write only a part of the data.
    }
    this.writesAtOnce ||= result !== 0
    return result
  }

  /** Writes the waiting data. Returns 0 (SQLITE_OK) on success. */
  settle(): number {
    if (!this.waiting) return 0
    const {file, from, to, pieces} = this.waiting
    this.waiting = undefined
    const all = new Uint8Array(to - from)
    let at = 0
    for (const piece of pieces) {
      all.set(piece, at)
      at += piece.length
    }
    return this.write(file, all, from)
  }

  /** Returns an error code where the browser throws, because an exception would skip SQLite's own clean-up. */
  private access(task: () => number): number {
    try {
      return this.settle() || task()
    } catch {
      return ioError
    }
  }

  override jRead(file: number, data: FileData, at: number) {
    return this.access(() => super.jRead(file, data, at))
  }

  override jTruncate(file: number, size: number) {
    return this.access(() => super.jTruncate(file, size))
  }

  override jSync(file: number, flags: number) {
    return this.access(() => super.jSync(file, flags))
  }

  override jFileSize(file: number, size: DataView) {
    return this.access(() => super.jFileSize(file, size))
  }

  override jClose(file: number) {
    return this.access(() => super.jClose(file))
  }

  override jDelete(name: string, isSynced: number) {
    return this.access(() => super.jDelete(name, isSynced))
  }
}
