/*
 * Writes the goods into a SQLite database in memory and returns it compressed as text.
 * `packedCatalogue` calls `buildFile` on first use and keeps the result; `buildFile` passes one
 * list of rows per table to `write`, which derives the columns from them. Lists inside a row are
 * stored as JSON text, and tables refer to each other by `codigoInterno`.
 */
import {gzipSync} from 'node:zlib'
import Database from 'better-sqlite3'
import {categories, discounts, items, itemsIn, optionLists, optionsOf, sectionOf, shelf, type Item} from './goods'

/**
 * Without accents, because these become parts of column names such as `disponibilidadMiercoles`.
 */
const days = ['Lunes', 'Martes', 'Miercoles', 'Jueves', 'Viernes', 'Sabado', 'Domingo']

const menus = [
  {
    code: 'TODO',
    name: 'Todo el día',
    hours: [
      {inicio: '0:00', fin: '24:00'},
      // Begins before midnight, because the app treats a menu as closed in its first minute.
      {inicio: '-1:00', fin: '1:00'},
    ],
  },
  {
    code: 'DESAYUNO',
    name: 'Desayuno y once',
    hours: [
      {inicio: '6:00', fin: '12:30'},
      {inicio: '16:00', fin: '21:00'},
    ],
  },
]

/**
 * Kept until the process ends, so changes to the goods show only after a restart.
 */
let packed: string | undefined

/** Returns the catalogue as stores send it: a compressed SQLite file in Base64. All stores have the same. */
export const packedCatalogue = () => (packed ??= gzipSync(buildFile()).toString('base64'))

/**
 * Defaults for `itemsMenu`. They are spread first so that real values replace them, and they give
 * products and options the same columns.
 */
const product = {
  imagen: '',
  esAlcohol: 0,
  tienePreparacion: 0,
  precioContexto: '[]',
  upc: '[]',
  descripcion: '',
  firma: '',
}

/** Returns the file name of a picture, which shows what the product's name says, or else its section. */
const pictureOf = (item: Item) =>
  `${item.name}__${sectionOf(item)}.svg`
    .normalize('NFD')
    .replace(/[^\w\s.]/g, '')
    .toLowerCase()
    .replace(/\s+/g, '_')

function buildFile(): Buffer {
  const file = new Database(':memory:')
  write(
    file,
    'menu',
    menus.map(({code, name, hours}) => ({
      codigoInterno: code,
      nombre: name,
      categorias: JSON.stringify(categories.filter(({menu}) => menu === code).map(category => category.code)),
      ...Object.fromEntries(days.map(day => [`disponibilidad${day}`, JSON.stringify(hours)])),
    })),
  )
  write(
    file,
    'categorias',
    categories.map(({code, name}) => ({
      codigoInterno: String(code),
      nombre: name,
      productos: JSON.stringify(itemsIn(code).map(item => ({id: item.code}))),
    })),
  )
  // Options stand in the same table as products, because the lists of options name them by the
  // same kind of code.
  write(file, 'itemsMenu', [
    ...items.map(item => ({
      ...product,
      codigoInterno: item.code,
      nombre: item.name,
      precio: item.price,
      imagen: pictureOf(item),
      tienePreparacion: Number(item.isPrepared),
      listamodificadores: JSON.stringify(item.lists),
      sku: item.sku,
      descripcion: item.text,
      categoriaNombre: sectionOf(item),
      categoriaId: item.category,
    })),
    ...Object.keys(optionLists).flatMap(list =>
      optionsOf(list).map(({code, name, price, lists, category}) => ({
        ...product,
        codigoInterno: code,
        nombre: name,
        precio: price,
        listamodificadores: JSON.stringify(lists),
        sku: code,
        categoriaNombre: '',
        categoriaId: category,
      })),
    ),
  ])
  write(
    file,
    'itemsScan',
    shelf.map(({code, barcode, name, price, sku, isAlcohol}) => ({
      codigoInterno: code,
      upc: barcode,
      nombre: name,
      precio: price,
      esAlcohol: Number(isAlcohol),
      firma: '',
      sku,
      categoriaNombre: 'Pasillo',
      categoriaId: 'pasillo',
    })),
  )
  write(
    file,
    'listamodificadores',
    Object.entries(optionLists).map(([code, {name, least, most}]) => ({
      codigoInterno: code,
      nombre: name,
      minPermitted: least,
      maxPermitted: most,
      modificadores: JSON.stringify(optionsOf(code).map(option => ({id: option.code}))),
    })),
  )
  // `catalogoId` becomes the key of the row and is left out of the JSON.
  write(
    file,
    'promociones',
    discounts.map(({catalogoId, ...promotion}) => ({
      codigoInterno: catalogoId,
      promocionData: JSON.stringify({...promotion, tieneDias: false, tieneHorario: false}),
    })),
  )
  return file.serialize()
}

function write(file: Database.Database, table: string, rows: Record<string, string | number>[]) {
  // The first row decides the columns, so an empty list throws here, and each later row must have
  // the same keys; an extra one would be dropped silently.
  const columns = Object.keys(rows[0]!)
  // The type comes from the first row too: a number makes the column INTEGER, anything else TEXT.
  const types = columns.map(name => `"${name}" ${typeof rows[0]![name] === 'number' ? 'INTEGER' : 'TEXT'}`)
  file.exec(`CREATE TABLE "${table}" (${types.join(', ')})`)
  const insert = file.prepare(`INSERT INTO "${table}" VALUES (${columns.map(() => '?').join(', ')})`)
  // Values are picked by column name, so the order of keys in a row doesn't matter.
  for (const row of rows) insert.run(...columns.map(name => row[name]))
}
