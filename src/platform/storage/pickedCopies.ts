import {Directory, File, Paths} from 'expo-file-system'
import {log} from '../log'
import type {PickedFile} from './files'

/* The system's picker lends copies in the app's cache, and nobody else deletes them. */

export const deleteCopy = ({uri}: PickedFile) => remove(new File(uri))

export const deleteAllCopies = () => remove(new Directory(Paths.cache, 'DocumentPicker'))

function remove(copies: File | Directory) {
  try {
    if (copies.exists) copies.delete()
  } catch (error) {
    log.error('[pickedCopies] ', error)
  }
}
