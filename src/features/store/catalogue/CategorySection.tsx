/*
 * Renders a category as a titled row of products, with a link that opens the category's own screen
 * and reports the visit to analytics.
 */
import {openRoute} from '@/design/navigation'
import {firebaseGenericTag} from '@/platform/analytics'
import {storeModule} from '../StoreModule'
import {ProductSection} from './ProductRow'
import type {StoreCategory, StoreProduct} from './products'

type CategorySectionProps = {category: StoreCategory; /** Some of its own. */ products?: StoreProduct[]}

export const CategorySection = ({category, products = category.products}: CategorySectionProps) => (
  <ProductSection
    title={category.name}
    products={products}
    // Fixed numbers, because `CategoryList` needs sections of the same height.
    titleLines={1}
    lines={4}
    link={category.products.length > 3 ? 'Ver todo' : undefined}
    onLink={() => openCategory(category)}
  />
)

function openCategory(category: StoreCategory) {
  openRoute('/tindra/categoria', {category})
  firebaseGenericTag('screen_view', {
    screen_class: '/tieEcoTx_repositorioCategorias',
    screen_name: 'Tienda Transaccion - Repositorio Categorias',
    funnel_nombre: 'tieEcoTx',
    categoria: category.name,
    tienda: storeModule().visit?.catalogueId ?? '',
  })
}
