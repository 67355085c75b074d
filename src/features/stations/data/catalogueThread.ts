import {restAfter} from '@/values/pieces'
import {prepareCatalogue, type CatalogueQuestion} from './prepareCatalogue'

/** On phones the catalogue is prepared on the main thread, with pauses in which taps are handled. */
export const openCatalogueThread = () => ({
  prepare: (question: CatalogueQuestion) => prepareCatalogue(question, restAfter()),
  close() {},
})
