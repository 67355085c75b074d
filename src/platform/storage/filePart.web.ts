import type {PickedFile} from './files'

/** What a form carries of a file. */
export const filePart = ({name, file}: PickedFile, type: string) => new File(file ? [file] : [], name, {type})
