/*
 * Holds one picture, whose key and entry are the same word.
 */
import type {Entry} from './draw'

export const pictures: Record<string, Entry> = {
  search: 'search',
}
