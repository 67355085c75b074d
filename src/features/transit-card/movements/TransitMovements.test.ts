/*
 * Drives TransitMovements with a fake fetch function and checks when it asks for a page, from
 * which moment, and what it keeps. The dialog is mocked, so a failed page ends without anyone
 * closing a message.
 */
import {expect, test, vi} from 'vitest'
import {showMessage} from '../../../design/dialogs'
import type {TransitMovementsPage, TransitTopUp} from './movementsApi'
import {TransitMovements} from './TransitMovements'

vi.mock('../../../design/dialogs', () => ({showMessage: vi.fn(async () => undefined)}))

const at = (transaccionFechaUtc: number) => ({transaccionFechaUtc}) as TransitTopUp
const page = (...movements: TransitTopUp[]): TransitMovementsPage => ({error: '', movements})

// A distance of 50 is not near enough. Of the calls with 49 and 10, the first sets isLoadingMore
// before it awaits, so the second returns at once. The next request starts from 2, gets an empty
// page and clears hasMore, so the last call fetches nothing.
test('pages follow each other near the end, one at a time, until one is empty', async () => {
  const fetchPage = vi.fn(async (_: string, before: number) => (before === 3 ? page(at(2)) : page()))
  const list = new TransitMovements('zez-1', [at(3)], fetchPage)
  await list.loadMore(50)
  expect(fetchPage).not.toHaveBeenCalled()
  await Promise.all([list.loadMore(49), list.loadMore(10)])
  expect(fetchPage.mock.calls).toEqual([['zez-1', 3]])
  await list.loadMore(0)
  await list.loadMore(0)
  expect(fetchPage.mock.calls).toHaveLength(2)
  expect(list).toMatchObject({movements: [at(3), at(2)], hasMore: false})
})

// An empty page that carries an error must not end the list.
test('a page that failed is told, and asked for again', async () => {
  const fetchPage = vi.fn(async () => page(at(2))).mockResolvedValueOnce({error: 'Ups', movements: []})
  const list = new TransitMovements('zez-1', [at(3)], fetchPage)
  await list.loadMore(0)
  expect(showMessage).toHaveBeenCalledTimes(1)
  await list.loadMore(0)
  expect(list.movements).toHaveLength(2)
})
