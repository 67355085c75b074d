import {makeAutoObservable, reaction} from 'mobx'
import {log} from '../../../platform/log'

export type CatalogSearchState<Product> =
  | {kind: 'initial' | 'loading'}
  | {kind: 'success'; query: string; products: Product[]}
  /** Something was searched for, and nothing is like it. */
  | {kind: 'empty'; query: string}
  | {kind: 'failed'; message: string}

/** The catalogue as far as it has been loaded; nothing before that. */
type Catalogue<Product> = {readonly products: Product[] | undefined}

/** The search in the points catalogue, made anew for each visit. Without a query it lists everything. */
export class CatalogSearchController<Product> {
  state: CatalogSearchState<Product> = {kind: 'initial'}

  constructor(private catalogue: Catalogue<Product>) {
    makeAutoObservable<this, 'catalogue'>(this, {catalogue: false}, {autoBind: true})
  }

  /** The result ends the search. */
  start(): () => void {
    this.state = {kind: 'loading'}
    return reaction(
      () => this.catalogue.products,
      products => products && !this.query && this.show('', products),
      {
        fireImmediately: true,
        onError: error => {
          log.error('Error loading items from stream: ', error)
          this.fail('Error al cargar los productos')
        },
      },
    )
  }

  /** What is searched for now: news of the catalogue must not take its result away. */
  private get query() {
    return 'query' in this.state ? this.state.query : ''
  }

  show(query: string, products: Product[]) {
    this.state = query && !products.length ? {kind: 'empty', query} : {kind: 'success', query, products}
  }

  fail(message: string) {
    this.state = {kind: 'failed', message}
  }
}
