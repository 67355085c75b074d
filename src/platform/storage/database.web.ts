import {log} from '../log'
import {reloadIfReplaced} from '../pages/newBuild.web'
import type {Answer, Question} from './databaseWorker.web'
import type {Connection, DatabaseFile, Statement} from './sqlConnection'

type Waiting = {resolve: (rows: unknown[][]) => void; reject: (error: Error) => void}

const waiting = new Map<number, Waiting>()
let worker: Worker | undefined
let asked = 0
let worksOnCopies = false

function start(): Worker {
  // Vite finds a worker's script only where it is written in this form.
  const started = new Worker(new URL('./databaseWorker.web.ts', import.meta.url), {type: 'module'})
  started.onmessage = ({data: answers}: MessageEvent<Answer[]>) => {
    for (const {id, rows = [], error, isCopy} of answers) {
      worksOnCopies = isCopy
      if (error === undefined) waiting.get(id)?.resolve(rows)
      else waiting.get(id)?.reject(new Error(error))
      waiting.delete(id)
    }
  }
  // It could not be loaded: the next question tries again.
  started.onerror = () => {
    void reloadIfReplaced()
    worker = undefined
    for (const {reject} of waiting.values()) reject(new Error('The database cannot be reached'))
    waiting.clear()
  }
  return started
}

type Special = Pick<Question, 'content' | 'isEmptied' | 'isDiscarded'>

function ask(file: string, statements: Statement[], special: Special = {}): Promise<unknown[][]> {
  if (!worker) {
    worker = start()
    window.addEventListener('storage', heedOtherTabs)
    // Goes before whatever is asked.
    emptyLeftDatabases().catch(error => log.error('[emptyLeftDatabases] ', error))
  }
  const id = ++asked
  return new Promise((resolve, reject) => {
    waiting.set(id, {resolve, reject})
    if (questions.push({id, file, statements, ...special}) === 1) queueMicrotask(send)
  })
}

let questions: Question[] = []

/** Each word with the thread takes longer than most questions: those of one moment go there together. */
function send() {
  const together = questions
  questions = []
  worker?.postMessage(together)
}

/*
 * Somebody may leave in a tab that works on copies, while the files are another tab's or nobody's. Whoever has them next
 * begins by emptying them.
 */

const leftFiles = 'databasesToEmpty'

function listLeft(): string[] {
  try {
    return (localStorage.getItem(leftFiles) ?? '').split(' ').filter(Boolean)
  } catch {
    // A browser that forbids to store anything has kept no files either.
    return []
  }
}

function note(files: string[]) {
  if (files.length) localStorage.setItem(leftFiles, files.join(' '))
  else localStorage.removeItem(leftFiles)
}

/** The person has left, and their rows have been deleted here: if that was a copy, the file is still to be emptied. */
export async function leaveDatabase(file: string): Promise<void> {
  if (worksOnCopies) note([...new Set([...listLeft(), file])])
}

export async function emptyLeftDatabases(): Promise<void> {
  // All at once: none of them may be read before.
  await Promise.all(
    listLeft().map(async file => {
      await ask(file, [], {isEmptied: true})
      if (!worksOnCopies) note(listLeft().filter(other => other !== file))
    }),
  )
}

function heedOtherTabs({key, newValue}: StorageEvent) {
  if (key === leftFiles && newValue && !worksOnCopies) void emptyLeftDatabases()
}

/** A database file of this app, made when it is not there yet. */
export const openDatabase = async (file: string, _folder?: string): Promise<DatabaseFile> => ({
  all: (text, values) => ask(file, [[text, values]]),
  async run(text, values = []) {
    await ask(file, [[text, values]])
  },
  async runAll(statements) {
    await ask(file, statements)
  },
  async discard() {
    await ask(file, [], {isDiscarded: true})
  },
})

export const isMade = (_file: string, _folder?: string): boolean => false

/** Puts a whole database file from the back end in the place of the last one of this name. */
export async function replaceDatabase(file: string, content: Uint8Array): Promise<Connection> {
  await ask(file, [], {content})
  return openDatabase(file)
}
