import {log} from '../log'
import {fetchOwnFile} from '../pages/newBuild.web'
import type {Answer, Question} from './databaseWorker.web'
// Vite adds this default export.
// oxlint-disable-next-line import/default
import script from './databaseWorker.web?worker&url'
import {copies} from './otherTabs.web'
import type {Connection, DatabaseFile, Statement} from './sqlConnection'

type Waiting = {resolve: (rows: unknown[][]) => void; reject: (error: Error) => void}

const waiting = new Map<number, Waiting>()
let worker: Worker | undefined
let asked = 0

function start(): Worker {
  const started = new Worker(script, {type: 'module'})
  started.onmessage = ({data: answers}: MessageEvent<Answer[]>) => {
    for (const {id, rows = [], error, isCopy} of answers) {
      copies.areUsed = isCopy
      if (error === undefined) waiting.get(id)?.resolve(rows)
      else waiting.get(id)?.reject(new Error(error))
      waiting.delete(id)
    }
  }
  // The worker could not be loaded: the next request starts a new one.
  started.onerror = () => {
    fetchOwnFile(script).catch(error => log.debug('[database] ', error))
    worker = undefined
    for (const {reject} of waiting.values()) reject(new Error('The database cannot be reached'))
    waiting.clear()
  }
  return started
}

type Special = Pick<Question, 'openedAfter' | 'content' | 'isEmptied' | 'isDiscarded'>

function ask(file: string, statements: Statement[], special: Special = {}): Promise<unknown[][]> {
  if (!worker) {
    worker = start()
    window.addEventListener('storage', heedOtherTabs)
    // The worker does this before the current request.
    emptyLeftDatabases().catch(error => log.error('[emptyLeftDatabases] ', error))
  }
  const id = ++asked
  return new Promise((resolve, reject) => {
    waiting.set(id, {resolve, reject})
    if (questions.push({id, file, statements, ...special}) === 1) queueMicrotask(send)
  })
}

let questions: Question[] = []

/**
 * Sends all requests of the current task in one message, because a message to the worker takes longer than most
 * queries.
 */
function send() {
  const together = questions
  questions = []
  worker?.postMessage(together)
}

/*
 * The user may sign out in a tab that works on copies, while another tab or none has the files open. The next tab that
 * opens the files empties them first.
 */

const leftFiles = 'databasesToEmpty'

function listLeft(): string[] {
  try {
    return (localStorage.getItem(leftFiles) ?? '').split(' ').filter(Boolean)
  } catch {
    // A browser that blocks `localStorage` stores no files either.
    return []
  }
}

function note(files: string[]) {
  if (files.length) localStorage.setItem(leftFiles, files.join(' '))
  else localStorage.removeItem(leftFiles)
}

/**
 * Called after sign-out, when the user's rows have been deleted. If this tab works on copies, the file itself still has
 * to be emptied.
 */
export async function leaveDatabase(file: string): Promise<void> {
  if (copies.areUsed) note([...new Set([...listLeft(), file])])
}

export async function emptyLeftDatabases(): Promise<void> {
  // In parallel, so that all of these requests are sent before any query.
  await Promise.all(
    listLeft().map(async file => {
      await ask(file, [], {isEmptied: true})
      if (!copies.areUsed) note(listLeft().filter(other => other !== file))
    }),
  )
}

function heedOtherTabs({key, newValue}: StorageEvent) {
  if (key === leftFiles && newValue && !copies.areUsed) void emptyLeftDatabases()
}

/** Opens a database file and creates it if it is missing. */
export async function openDatabase(file: string, _folder?: string): Promise<DatabaseFile> {
  const connection = {openedAfter: asked}
  return {
    all: (text, values) => ask(file, [[text, values]], connection),
    async run(text, values = []) {
      await ask(file, [[text, values]], connection)
    },
    async runAll(statements) {
      await ask(file, statements, connection)
    },
    async discard() {
      await ask(file, [], {isDiscarded: true})
    },
  }
}

export const isMade = (_file: string, _folder?: string): boolean => false

/** Replaces a database file with one from the back end. */
export async function replaceDatabase(file: string, content: Uint8Array): Promise<Connection> {
  await ask(file, [], {content})
  return openDatabase(file)
}
