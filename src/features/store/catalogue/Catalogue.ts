import {gunzipSync} from 'fflate'
import {fromBase64} from '@/network/crypto'
import {replaceDatabase} from '@/platform/storage/database'
import {log} from '@/platform/log'
import type {Connection} from '@/platform/storage/sqlConnection'
import {list, record, text, type Reader} from '@/values/records'
import {withoutRepetitions} from '@/values/repetitions'
import {readPromotion, type CataloguePromotion} from '../promotions/promotion'
import {isMenuOpen, readMenu, type StoreMenu} from './menus'
import {
  copyProduct,
  priceIn,
  readModifierList,
  readProduct,
  type StoreCategory,
  type StoreModifierList,
  type StoreProduct,
} from './products'

type Row = Record<string, unknown>

type CatalogueFile = Pick<Connection, 'all'>

/** Installs a catalogue, which the back end sends as a packed database file. Throws when it can't be unpacked. */
export async function installCatalogue(packed: string): Promise<Catalogue> {
  await putInPlace(packed)
  return Catalogue.read({
    async all(text, values) {
      const file = await putInPlace(packed)
      return file.all(text, values)
    },
  })
}

let latest: {packed: string; file: Promise<Connection>} | undefined

/**
 * Writes a store's catalogue to the disk, which only holds one. When a store below another one is queried again, it
 * first writes its own file back.
 */
function putInPlace(packed: string): Promise<Connection> {
  if (latest?.packed !== packed) {
    const placed = (latest = {packed, file: unpack(packed)})
    // After a failure the next query tries again.
    placed.file.catch(() => latest === placed && (latest = undefined))
  }
  return latest.file
}

async function unpack(packed: string): Promise<Connection> {
  const content = gunzipSync(fromBase64(packed))
  log.debug('Iniciando copia.., cantidad de bytes a guardar ', content.length)
  return replaceDatabase('catalogoV1.db', content)
}

/** The products of the open store. They change with the time of day, because menus open and close. */
export class Catalogue {
  private constructor(
    private readonly file: CatalogueFile,
    private readonly allMenus: StoreMenu[],
    /** Sorted by code. */
    private readonly allCategories: ReturnType<typeof categoryOf>[],
    private readonly items: Map<string, StoreProduct>,
    private readonly lists: Map<string, StoreModifierList>,
  ) {}

  static async read(file: CatalogueFile): Promise<Catalogue> {
    const menus = await readTable(file, 'menu', menuOf)
    const items = byCode(await readTable(file, 'itemsMenu', productOf))
    const lists = byCode(await readTable(file, 'listamodificadores', modifierListOf))
    const categories = await readTable(file, 'categorias', categoryOf)
    categories.sort((one, other) => one.code - other.code)
    return new Catalogue(file, menus, categories, items, lists)
  }

  /** The menus that are open now. */
  get menus(): StoreMenu[] {
    return this.allMenus.filter(menu => isMenuOpen(menu))
  }

  /** The categories of the open menus that have products. */
  get categories(): StoreCategory[] {
    const {menus, items} = this
    return this.allCategories.flatMap(({code, name, products}) => {
      const menu = menus.findLast(({categorias}) => categorias.includes(code))?.codigoInterno
      if (menu === undefined) return []
      const offered = products.flatMap(({id}) => {
        const product = items.get(id)
        return product ? [{...product, precio: priceIn(product, menu)}] : []
      })
      return offered.length ? [{code, name, menu, products: offered}] : []
    })
  }

  /** All products of the open menus, without duplicates. */
  get products(): StoreProduct[] {
    const known = new Map<string, StoreProduct>()
    for (const product of this.categories.flatMap(({products}) => products)) {
      if (!known.has(product.codigoInterno)) known.set(product.codigoInterno, product)
    }
    return [...known.values()]
  }

  categoryOf({codigoInterno}: StoreProduct): StoreCategory | undefined {
    return this.categories.find(({products}) => products.some(product => product.codigoInterno === codigoInterno))
  }

  /** Finds a product of the shelves by its bar code. */
  async findByBarcode(code: string): Promise<StoreProduct | undefined> {
    const [found] = await readTable(this.file, 'itemsScan', scannedOf, 'WHERE upc = ? LIMIT 1', [code])
    return found
  }

  /** Finds products of the menus by their SKUs, and those of the shelves when the menus have none. */
  async findBySku(skus: string[]): Promise<StoreProduct[]> {
    const offered = this.products.filter(({sku}) => skus.includes(sku))
    if (offered.length) return offered
    return readTable(this.file, 'itemsScan', scannedOf, among('sku'), [JSON.stringify(skus)])
  }

  /** Returns the present prices by product code. */
  async pricesOf(codes: string[]): Promise<Map<string, number>> {
    const scanned = await readTable(this.file, 'itemsScan', scannedOf, among('codigoInterno'), [JSON.stringify(codes)])
    const offered = this.products.filter(({codigoInterno}) => codes.includes(codigoInterno))
    return new Map([...scanned, ...offered].map(({codigoInterno, precio}) => [codigoInterno, precio]))
  }

  promotions(): Promise<CataloguePromotion[]> {
    return readTable(this.file, 'promociones', promotionOf)
  }

  /** Returns a copy of the product with all its options, none of them chosen. */
  withOptions(product: StoreProduct): StoreProduct {
    return {...copyProduct(product), listaModificadoresObject: this.listsOf(product, [])}
  }

  /** `above` ends the recursion in lists that contain themselves. */
  private listsOf({listamodificadores}: StoreProduct, above: string[]): StoreModifierList[] {
    return listamodificadores.flatMap(code => {
      const found = this.lists.get(code)
      if (!found || above.includes(code)) return []
      const options = found.modificadores.flatMap(({id}) => {
        const option = this.items.get(id)
        if (!option) return []
        const listaModificadoresObject = this.listsOf(option, [...above, code])
        return [{...copyProduct(option), precio: priceIn(option, code), listaModificadoresObject}]
      })
      return [{...found, modificadoresObject: options, modificadoresObjectSelccionados: []}]
    })
  }
}

const among = (column: string) => `WHERE ${column} IN (SELECT value FROM json_each(?))`

const byCode = <Item extends {codigoInterno: string}>(items: Item[]) =>
  new Map(items.map(item => [item.codigoInterno, item]))

/** Leaves out rows that can't be read, and returns no rows for a table that can't be read. */
async function readTable<Item>(
  file: CatalogueFile,
  table: string,
  read: (row: Row) => Item,
  which = '',
  values: unknown[] = [],
): Promise<Item[]> {
  try {
    const columns = await file.all('SELECT name FROM pragma_table_info(?)', [table])
    const rows = await file.all(`SELECT * FROM "${table}" ${which}`, values)
    return rows.flatMap(row => {
      try {
        return [read(Object.fromEntries(columns.map(([name], index) => [String(name), row[index]])))]
      } catch (error) {
        log.error(`[${table}] unreadable row: `, error)
        return []
      }
    })
  } catch (error) {
    log.error('Ocurrio un error inesperado ', error)
    return []
  }
}

const decoded = (row: Row, keys: string[]): Row => ({
  ...row,
  ...Object.fromEntries(keys.map(key => [key, JSON.parse(text(row[key], key)) as unknown])),
})

const menuOf = (row: Row) =>
  readMenu(
    decoded(
      row,
      Object.keys(row).filter(key => key === 'categorias' || key.startsWith('disponibilidad')),
    ),
  )

const productOf = (row: Row) =>
  readProduct({
    ...decoded(row, ['precioContexto', 'listamodificadores', 'upc']),
    esAlcohol: row.esAlcohol === 1,
    tienePreparacion: row.tienePreparacion === 1,
  })

/** Products of the shelves have no options. */
const scannedOf = ({nombre, precio, codigoInterno, esAlcohol, firma, upc, sku, categoriaNombre, categoriaId}: Row) =>
  readProduct({
    nombre,
    precio,
    codigoInterno,
    esAlcohol: esAlcohol === 1,
    firma,
    upc: [upc],
    sku,
    categoriaNombre,
    categoriaId,
  })

const modifierListOf = (row: Row) => readModifierList(decoded(row, ['modificadores']))

const categoryFields: Reader<{codigoInterno: string; nombre: string; productos: {id: string}[]}> = record({
  codigoInterno: text,
  nombre: text,
  productos: list(record({id: text})),
})

function categoryOf(row: Row) {
  const {codigoInterno, nombre, productos} = categoryFields(decoded(row, ['productos']))
  return {
    code: Number.parseInt(codigoInterno, 10),
    name: nombre,
    products: withoutRepetitions(productos, ({id}) => id),
  }
}

const promotionOf = ({codigoInterno, promocionData}: Row) => ({
  ...readPromotion(JSON.parse(text(promocionData, 'promocionData'))),
  catalogoId: text(codigoInterno, 'codigoInterno'),
})
