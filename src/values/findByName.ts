import {folded} from './foldDiacritics'

/** Returns the items whose name contains the query, ignoring case and accents. */
export const findByName = <Item>(query: string, items: Item[], nameOf: (item: Item) => string): Item[] =>
  items.filter(item => folded(nameOf(item)).includes(folded(query.trim())))
