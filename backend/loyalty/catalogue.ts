/*
 * Holds the articles that can be bought with points, and turns them into the records of the
 * protocol. Everything derives from `articles`: `catalogue` adds codes and companies, the tables
 * of orders hold sorted arrays of the same objects, and `categories` lists the names in use. These
 * are built once, when the module loads; only `toProduct` depends on the time. The position of an
 * article decides its code and its dates, so the order of the list matters.
 */
import {day} from '../server/dates'
import {picture, poster} from '../server/links'
import {entryOf} from '../server/tables'
import {coffees, groupsOf} from '../store/goods'

type Category = 'Exclusivo Tindra' | 'Exclusivo Lumba' | 'Tindra y Lumba' | 'Combustible' | 'Alianzas'

/**
 * An article with `pesos` is told to the app as "cupon", one without as "puntos". In the list
 * below, those without are the miles and points of partners.
 */
interface Article {
  category: Category
  kind: string
  icon: string
  title: string
  text: string
  points: number
  /** Points before a discount. */
  before?: number
  /** Pesos that its coupon takes off. */
  pesos?: number
  /** Groups of products for which Tindra accepts the coupon. */
  goods?: string[][]
  isFeatured?: boolean
  /**
   * `toProduct` doesn't pass this on, so the article is listed like the others. It shows in the
   * answer to an attempt to redeem it.
   */
  isSoldOut?: boolean
}

/** Newest first. */
const articles: Article[] = [
  {
    category: 'Exclusivo Tindra',
    kind: 'Cafetería',
    icon: 'coffee',
    title: 'Café latte mediano',
    text: 'Caliente o frío, como más te guste',
    points: 900,
    before: 1200,
    pesos: 2290,
    goods: groupsOf(['Café latte']),
    isFeatured: true,
  },
  {
    category: 'Combustible',
    kind: 'Descuentos',
    icon: 'fuel',
    title: '$30 menos por litro',
    text: 'Hasta 40 litros en tu próxima carga',
    points: 1500,
    pesos: 1200,
    isFeatured: true,
  },
  {
    category: 'Exclusivo Tindra',
    kind: 'Comida',
    icon: 'hamburger',
    title: 'Hamburguesa clásica',
    text: 'Con queso, tomate y lechuga',
    points: 3200,
    before: 4000,
    pesos: 3990,
    goods: groupsOf(['Hamburguesa clásica']),
    isFeatured: true,
  },
  {
    category: 'Alianzas',
    kind: 'Millas',
    icon: 'plane',
    title: '1.000 Millas LATAM Pass',
    text: 'Llegan a tu cuenta LATAM Pass',
    points: 5000,
  },
  {
    category: 'Exclusivo Lumba',
    kind: 'Comida',
    icon: 'sandwich',
    title: 'Hotdog italiano',
    text: 'Con palta, tomate y mayonesa',
    points: 1400,
    pesos: 1990,
  },
  {
    category: 'Tindra y Lumba',
    kind: 'Bebidas',
    icon: 'cup-soda',
    title: 'Bebida de 591 ml',
    text: 'Elige tu sabor en la tienda',
    points: 800,
    pesos: 1290,
    goods: groupsOf(['Bebida cola lata 350 cc', 'Bebida cola sin azúcar lata']),
  },
  {
    category: 'Exclusivo Tindra',
    kind: 'Cafetería',
    icon: 'croissant',
    title: 'Desayuno completo',
    text: 'Café mediano y dos medialunas',
    points: 2100,
    before: 2600,
    pesos: 4670,
    goods: groupsOf(coffees, ['Medialuna'], ['Medialuna']),
  },
  {
    category: 'Alianzas',
    kind: 'Puntos',
    icon: 'shopping-cart',
    title: '500 Puntos Cencosud',
    text: 'Llegan a tu cuenta Puntos Cencosud',
    points: 2500,
  },
  {
    category: 'Tindra y Lumba',
    kind: 'Snacks',
    icon: 'cookie',
    title: 'Galletas de avena',
    text: 'Un paquete de tres unidades',
    points: 600,
    pesos: 1090,
    goods: groupsOf(['Galleta de avena']),
  },
  {
    category: 'Combustible',
    kind: 'Descuentos',
    icon: 'fuel',
    title: '$100 menos por litro',
    text: 'Hasta 40 litros en tu próxima carga',
    points: 15000,
    pesos: 4000,
  },
  {
    category: 'Alianzas',
    kind: 'Puntos',
    icon: 'plane',
    title: '800 Puntos SKY Plus',
    text: 'Llegan a tu cuenta SKY Plus',
    points: 4000,
  },
  {
    category: 'Exclusivo Lumba',
    kind: 'Snacks',
    icon: 'ice-cream-cone',
    title: 'Helado de crema',
    text: 'Vainilla, chocolate o frutilla',
    points: 1000,
    pesos: 1490,
    isSoldOut: true,
  },
]

const services: Record<Category, string[]> = {
  'Exclusivo Tindra': ['1', '48'],
  'Exclusivo Lumba': ['2'],
  'Tindra y Lumba': ['1', '48', '2'],
  Combustible: [],
  Alianzas: [],
}

/**
 * `Record` requires an entry for each category, here and in `services`, so the type check fails if
 * a new category is forgotten in one of them.
 */
const companies: Record<Category, ('TINDRA' | 'LUMBA' | 'ORVELCOMBUSTIBLE')[]> = {
  'Exclusivo Tindra': ['TINDRA'],
  'Exclusivo Lumba': ['LUMBA'],
  'Tindra y Lumba': ['TINDRA', 'LUMBA'],
  Combustible: ['ORVELCOMBUSTIBLE'],
  Alianzas: [],
}

/**
 * Codes follow the position: the first article is CAT501, the twelfth CAT512. A new article at the
 * top moves the codes of all others by one, and the tests of loyalty name some of these codes.
 */
export const catalogue = articles.map((article, index) => ({
  ...article,
  code: `CAT${501 + index}`,
  version: 1,
  businesses: companies[article.category],
}))

export type CatalogueArticle = (typeof catalogue)[number]

const newestFirst = [...catalogue]
/**
 * `toReversed` and `toSorted` return new arrays and leave `newestFirst` as it is. The articles
 * inside are the same objects in each order, which the lookup in `toProduct` needs.
 */
const orders: Record<string, CatalogueArticle[]> = {
  fechaFinDesc: newestFirst,
  fechaFinAsc: newestFirst.toReversed(),
  precioProductoAsc: newestFirst.toSorted((one, other) => one.points - other.points),
  precioProductoDesc: newestFirst.toSorted((one, other) => other.points - one.points),
}

/**
 * An order without an entry in the table gives the newest first.
 */
export const articlesBy = (order: string) => entryOf(orders, order) ?? newestFirst

/** Returns an article with the keys of the protocol. */
export function toProduct(article: CatalogueArticle, now: number) {
  // Without a discount the old price equals the current one, so the difference and the percentage
  // are both 0. The café latte, 900 instead of 1200, gives a difference of 300 and 25 percent.
  const {before = article.points} = article
  // `indexOf` compares by identity, so the article must be an object of `catalogue`. A copy would
  // give -1 and wrong dates.
  const age = catalogue.indexOf(article)
  // The first article started 3 days ago and ends in 60 days; the twelfth started 14 days ago and
  // ends in 49. Later articles thus end earlier, which is why the reversed list serves as
  // ascending order by end date. Both dates move along with `now`.
  const start = now - (age + 3) * day
  const end = now + (60 - age) * day
  return {
    fechaUpdateUtc: start,
    precioReferencialProducto: before,
    subCategoriaProducto: article.kind,
    codigoImagenDestacada: poster('coupon', article.icon, article.title, article.text),
    categoriaProducto: article.category,
    todosSitios: services[article.category].length ? '0' : '1',
    codigoEmpresa: article.businesses,
    precioProducto: article.points,
    tipoProducto: article.pesos ? 'cupon' : 'puntos',
    versionProducto: article.version,
    monedaProducto: 'PUNTOS',
    subtipoProducto: article.kind,
    codigoImagen: picture(article.icon),
    codigoImagenGrande: picture(article.icon),
    descripcionProductoLarga: `${article.text}. Canje sujeto a disponibilidad. El canje no se puede anular ni cambiar por dinero.`,
    estadoProducto: 'ACTIVO',
    fechaFin: end,
    fechaInicio: start,
    tituloProducto: article.title,
    fechaFinUtc: end,
    listaSitiosIncluidos: services[article.category],
    codigoCliente: ['DRAVIPERSONAS'],
    fechaCreacionUtc: start,
    descripcionProducto: article.text,
    destacado: article.isFeatured ? '1' : '0',
    fechaInicioUtc: start,
    codigoProducto: article.code,
    diferenciaPuntos: before - article.points,
    porcentajeDescuento: Math.round((1 - article.points / before) * 100),
  }
}

/**
 * A `Set` keeps the order of first appearance, so the categories come in the order of the
 * articles. "Exclusivo Tindra" gets "Cafetería" and "Comida", although two of its articles are of
 * the first kind.
 */
export const categories = [...new Set(catalogue.map(({category}) => category))].map(nombre => ({
  nombre,
  subcategorias: [...new Set(catalogue.filter(({category}) => category === nombre).map(({kind}) => kind))],
}))
