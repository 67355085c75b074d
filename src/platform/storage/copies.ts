import {Directory, File, Paths} from 'expo-file-system'
import {log} from '../log'
import type {PickedFile} from './files'

/* What the system's picker lends, and what other apps are given, lies in the app's cache, and nobody else deletes it. */

export const deleteCopy = ({uri}: PickedFile) => remove(new File(uri))

export const sharedCopies = () => new Directory(Paths.cache, 'shared')

export const deleteSharedCopies = () => remove(sharedCopies())

export function deleteAllCopies() {
  remove(new Directory(Paths.cache, 'DocumentPicker'))
  deleteSharedCopies()
}

function remove(copies: File | Directory) {
  try {
    if (copies.exists) copies.delete()
  } catch (error) {
    log.error('[copies] ', error)
  }
}
