/*
 * Keeps one cart for each store in a local SQLite table, so that it survives a restart for about
 * an hour. Saving turns the cart into JSON and replaces the store's row; reading checks the age of
 * the row before parsing it. Errors in saving, reading and deleting one cart are logged and
 * swallowed, so that a failing database does not stop the shopping.
 */
import {eq} from 'drizzle-orm'
import {integer, sqliteTable, text} from 'drizzle-orm/sqlite-core'
import {leaveDatabase, openDatabase} from '@/platform/storage/database'
import {localTables} from '@/platform/storage/localTables'
import {log} from '@/platform/log'
import {localTimeWithOffset, parseDate} from '@/values/dates'
import {list, nonEmptyText, optional, or, record} from '@/values/records'
import {noteCart} from './cartTrace'
import {readStoredLine, storedLine} from './CartLine'
import type {StoreCart} from './StoreCart'

/** Whole minutes: the message on leaving a store promises an hour. */
const keptMinutes = 60

/**
 * The table itself allows several rows for a store; saveCart keeps it to one by deleting before it
 * inserts.
 */
export const carts = sqliteTable('productos_carro', {
  id: integer('id').primaryKey().notNull(),
  storeId: text('id_tienda').notNull(),
  order: text('orden_productos'),
  /** Earlier versions of the app wrote the local time without its offset from UTC. */
  savedAt: text('fecha_creacion').notNull(),
})

const file = 'shopping_cart.db'

const {db, transaction} = localTables({
  open: () => openDatabase(file),
  tables: [carts],
  version: 1,
  upgrade: () => [],
})

/**
 * The await inside the try is needed: returning the bare promise would let a rejection pass the
 * catch. Callers get undefined on failure.
 */
const quietly = async <Result>(name: string, task: () => Promise<Result>): Promise<Result | undefined> => {
  try {
    return await task()
  } catch (error) {
    log.error(`Exception on ${name}: `, error)
    return undefined
  }
}

const ofStore = (storeId: string) => eq(carts.storeId, storeId)

export const saveCart = (storeId: string, cart: SavedCart & Pick<StoreCart, 'total' | 'net'>) => {
  const {lines, total, net, orderIds, preparation, campaigns} = cart
  // The tax is the rest of the total: 4800 with a net of 4034 gives 766. Reading ignores these
  // amounts and rebuilds the cart from the items.
  const totals = {
    items: lines.map(storedLine),
    total,
    totalExento: 0,
    totalAfecto: total,
    totalAfectoNeto: net,
    totalAfectoIVA: total - net,
    pedidos: orderIds,
    tipoPreparacion: preparation,
    cupon: campaigns.coupon,
    promocion: campaigns.promotion,
  }
  // Serialised now: the cart may have changed by the time the transaction runs.
  const row = {
    storeId,
    order: lines.length ? JSON.stringify(totals) : null,
    savedAt: localTimeWithOffset(new Date()),
  }
  return quietly('saveCart', async () => {
    // Noted before the write: if the note came last and failed, sign-out would skip a cart that
    // was saved.
    await noteCart()
    // In one transaction, so a failed insert does not cost the row saved before.
    await transaction(async db => {
      await db.delete(carts).where(ofStore(storeId))
      await db.insert(carts).values(row)
    })
  })
}

export const deleteCart = (storeId: string) =>
  quietly('deleteProductsOrder', async () => {
    await db.delete(carts).where(ofStore(storeId))
  })

/**
 * Not wrapped in quietly: an error reaches the sign-out code, which then keeps its note that carts
 * exist.
 */
export async function forgetCarts(): Promise<void> {
  await db.delete(carts)
  await leaveDatabase(file)
}

/** Earlier versions of the app saved only the products and, later, the orders. */
const readTotals = record({
  items: list(readStoredLine),
  pedidos: or(list(nonEmptyText), []),
  tipoPreparacion: optional(nonEmptyText),
  cupon: optional(nonEmptyText),
  promocion: optional(nonEmptyText),
})

type SavedCart = Pick<StoreCart, 'lines' | 'orderIds' | 'preparation' | 'campaigns'>
/**
 * One shared object for each case without a usable cart, so its lists must not be changed in
 * place.
 */
const none: SavedCart = {lines: [], orderIds: [], preparation: 'Servir', campaigns: {}}

/** Returns a cart that was saved within the last hour. */
export const readSavedCart = async (storeId: string, now = new Date()): Promise<SavedCart> =>
  (await quietly('_getOrden', async () => {
    const [row] = await db.select().from(carts).where(ofStore(storeId))
    const savedAt = row && parseDate(row.savedAt)
    // An order of null is a cart saved empty; a date that can't be read counts as no cart.
    if (!row?.order || !savedAt) return none
    const minutes = (now.getTime() - savedAt.getTime()) / 60_000
    log.debug('Diferencia de tiempo carro => ', minutes)
    // Whole minutes are compared, so a cart lasts until just under 61 minutes.
    if (Math.floor(minutes) > keptMinutes) return none
    // Broken JSON throws here, and quietly turns that into an empty cart.
    const {items: lines, pedidos: orderIds, tipoPreparacion, cupon, promocion} = readTotals(JSON.parse(row.order))
    // Any other value, or none as in older rows, becomes Servir.
    const preparation = tipoPreparacion === 'Llevar' ? 'Llevar' : 'Servir'
    return {lines, orderIds, preparation, campaigns: {coupon: cupon, promotion: promocion}}
  })) ?? none
