import {AppConfig} from '@/network/endpoints'
import {log} from '@/platform/log'
import {storeRemoteSettings} from '@/session/remoteSettings'
import {flag, or, record, text} from '@/values/records'
import type {StoreCategory} from '../catalogue/products'

/* The sections and categories on the home of a store. The remote settings can replace both. */

const kinds = {
  Launcher: 'launcher',
  Categorias: 'categories',
  Recomendaciones: 'recommendations',
  Promociones: 'promotions',
  'Preguntas Frecuentes': 'questions',
  Cupones: 'coupons',
} as const

export type HomeSection = (typeof kinds)[keyof typeof kinds]

const usualSections: HomeSection[] = ['launcher', 'categories', 'recommendations', 'promotions', 'questions']
const section = record({contenido: text, visible: flag})

export function homeSections(): HomeSection[] {
  const {subHomeSections} = storeRemoteSettings
  if (!subHomeSections.length) return usualSections
  try {
    const sections = subHomeSections.map(entry => section(entry)).filter(({visible}) => visible)
    return sections.map(({contenido}) => kinds[contenido as keyof typeof kinds] ?? 'launcher')
  } catch (error) {
    log.error('[homeSections] ', error)
    return usualSections
  }
}

const tile = record({nombre: or(text, ''), imagen: or(text, ''), tipo: text})

export type CategoryTile = {
  name: string
  image: string
  /** Sold only at certain hours. */
  isTimed: boolean
  /** `undefined` for goods of the shelves. */
  category?: StoreCategory
}

const usualTiles = [
  ['Promociones exclusivas', 'Promocion+exclusiva', 'Cocina'],
  ['Desayunos', 'Desayuno', 'Dinamica'],
  ['Combo vampiro', 'Combo+Vampiro', 'Dinamica'],
  ['Cafés y té', 'Cafe+y+Te', 'Cocina'],
  ['Hotdog', 'Hot+dog', 'Cocina'],
  ['Bebidas ', 'Bebidas', 'Gondola'],
  ['Hamburguesas', 'Hamburguesas', 'Cocina'],
  ['Snacks', 'Snacks', 'Gondola'],
].map(([nombre, file, tipo]) => ({
  nombre,
  imagen: `${AppConfig.endpoints.storeResourcesUrl}home-tindra/${file}.png`,
  tipo,
}))

/** Returns the tiles whose name is that of a category in this store, and those of the shelves. */
export function categoryTiles(categories: StoreCategory[]): CategoryTile[] {
  const {subHomeCategories} = storeRemoteSettings
  return (subHomeCategories.length ? subHomeCategories : usualTiles).flatMap((entry): CategoryTile[] => {
    try {
      const {nombre: name, imagen: image, tipo} = tile(entry)
      const category = categories.find(candidate => candidate.name === name)
      if (tipo === 'Gondola') return [{name, image, isTimed: false}]
      return category ? [{name, image, isTimed: tipo === 'Dinamica', category}] : []
    } catch (error) {
      log.error('[categoryTiles] ', error)
      return []
    }
  })
}
