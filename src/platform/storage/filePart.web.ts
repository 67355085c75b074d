import type {PickedFile} from './files'

/** Returns a file as a part of `FormData`. */
export const filePart = ({name, file}: PickedFile, type: string) => new File(file ? [file] : [], name, {type})
