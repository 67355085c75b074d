import {File} from 'expo-file-system'
import type {PickedFile} from './files'

/** What a form carries of a file. The phones' `fetch` takes nothing but what can read itself. */
export const filePart = ({name, uri}: PickedFile, type: string) =>
  ({name, type, bytes: () => new File(uri).bytes()}) as unknown as Blob
