import {restAfter} from '@/values/pieces'
import {prepareCatalogue, type CatalogueQuestion} from './prepareCatalogue'

/** Phones have one thread for this and for the person's taps, which get through in between. */
export const openCatalogueThread = () => ({
  prepare: (question: CatalogueQuestion) => prepareCatalogue(question, restAfter()),
  close() {},
})
