import {folded} from './foldDiacritics'

/** Those whose name holds what was typed, whatever its capitals and accents. */
export const findByName = <Item>(query: string, items: Item[], nameOf: (item: Item) => string): Item[] =>
  items.filter(item => folded(nameOf(item)).includes(folded(query.trim())))
