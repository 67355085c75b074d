import {File} from 'expo-file-system'
import type {PickedFile} from './files'

/** Returns a file as a part of `FormData`. On phones, `fetch` only accepts objects with `bytes()`. */
export const filePart = ({name, uri}: PickedFile, type: string) =>
  ({name, type, bytes: () => new File(uri).bytes()}) as unknown as Blob
