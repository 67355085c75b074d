import {prepareCatalogue, type CatalogueQuestion, type PreparedCatalogue} from './prepareCatalogue'

export type CatalogueAnswer = {catalogue?: PreparedCatalogue; error?: string}

self.onmessage = ({data: question}: MessageEvent<CatalogueQuestion>) =>
  void prepareCatalogue(question).then(
    catalogue => self.postMessage({catalogue} satisfies CatalogueAnswer),
    error => self.postMessage({error: String(error)} satisfies CatalogueAnswer),
  )
