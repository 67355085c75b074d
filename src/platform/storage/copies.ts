import {Directory, File, Paths} from 'expo-file-system'
import {log} from '../log'
import type {PickedFile} from './files'

/* The system's file picker and the share sheet leave copies in the app's cache, which the app must delete itself. */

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
