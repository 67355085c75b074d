/*
 * Prepares the catalogue in a web worker and falls back to the page's own thread if the worker
 * fails. An error that the worker reports about the catalogue itself is passed on instead, as
 * Unreadable. Each question replaces the message handler, so only one may be under way at a time.
 */
import {log} from '@/platform/log'
import {restAfter} from '@/values/pieces'
import type {CatalogueAnswer} from './catalogueWorker.web'
import {prepareCatalogue, type CatalogueQuestion, type PreparedCatalogue} from './prepareCatalogue'

function start() {
  // Vite finds a worker's script only where it is written in this form.
  const worker = new Worker(new URL('./catalogueWorker.web.ts', import.meta.url), {type: 'module'})
  const failed = new Promise<never>((_, fail) => (worker.onerror = () => fail(new Error('The thread was not loaded'))))
  // The worker can fail before anything is asked. This handler prevents an unhandled rejection
  // then, while the race in ask still sees the failure.
  failed.catch(() => {})
  return {worker, failed}
}

/** Starts the worker, which loads while the request for the catalogue is under way. */
export function openCatalogueThread() {
  const {worker, failed} = start()

  function ask(question: CatalogueQuestion): Promise<PreparedCatalogue> {
    const answered = new Promise<PreparedCatalogue>((resolve, reject) => {
      worker.onmessage = ({data: {catalogue, error}}: MessageEvent<CatalogueAnswer>) =>
        catalogue ? resolve(catalogue) : reject(new Unreadable(error))
    })
    worker.postMessage(question)
    return Promise.race([answered, failed])
  }

  return {
    async prepare(question: CatalogueQuestion) {
      try {
        return await ask(question)
      } catch (error) {
        if (error instanceof Unreadable) throw error
        log.error('[openCatalogueThread] ', error)
        return prepareCatalogue(question, restAfter())
      }
    },
    close: () => worker.terminate(),
  }
}

class Unreadable extends Error {}
