/*
 * Runs prepareCatalogue in the worker and posts back either the catalogue or the error as text,
 * since a rejection doesn't cross threads by itself.
 */
import {toUtf8} from '@/network/crypto/bytes'
import {prepareCatalogue, type CatalogueQuestion, type PreparedCatalogue} from './prepareCatalogue'

export type CatalogueAnswer = {catalogue?: PreparedCatalogue; error?: string}

const answer = (message: CatalogueAnswer, handedOver: Transferable[] = []) =>
  self.postMessage(message, {transfer: handedOver})

self.onmessage = ({data: question}: MessageEvent<CatalogueQuestion>) =>
  void prepareCatalogue(question).then(
    catalogue => {
      // Bytes are transferred. Copying the texts of a large catalogue would block the page noticeably.
      const packed = catalogue.inserts.map(insert => ({...insert, rows: toUtf8(insert.rows as string)}))
      // Transferred buffers are unusable here afterwards, so nothing may read packed after this
      // call.
      answer(
        {catalogue: {...catalogue, inserts: packed}},
        packed.map(({rows}) => rows.buffer),
      )
    },
    error => answer({error: String(error)}),
  )
