import {toUtf8} from '@/network/crypto/bytes'
import {prepareCatalogue, type CatalogueQuestion, type PreparedCatalogue} from './prepareCatalogue'

export type CatalogueAnswer = {catalogue?: PreparedCatalogue; error?: string}

const answer = (message: CatalogueAnswer, handedOver: Transferable[] = []) =>
  self.postMessage(message, {transfer: handedOver})

self.onmessage = ({data: question}: MessageEvent<CatalogueQuestion>) =>
  void prepareCatalogue(question).then(
    catalogue => {
      // Texts would be copied on the page's thread, for a large catalogue long enough to be felt.
      const packed = catalogue.inserts.map(insert => ({...insert, rows: toUtf8(insert.rows as string)}))
      answer(
        {catalogue: {...catalogue, inserts: packed}},
        packed.map(({rows}) => rows.buffer),
      )
    },
    error => answer({error: String(error)}),
  )
