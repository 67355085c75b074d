import {beforeEach, expect, test, vi} from 'vitest'
import {TillConnection} from './TillConnection'

const session = vi.hoisted(() => ({enrol: vi.fn(), follow: vi.fn(), stop: vi.fn()}))
vi.mock('@/network/LiveSession', async importOriginal => {
  const original = await importOriginal<typeof import('@/network/LiveSession')>()
  class LiveSession extends original.LiveSession {
    enrol = session.enrol
    follow = session.follow
    stop = session.stop
  }
  return {...original, LiveSession}
})

const estadoCaja = {
  idCliente: '',
  idCaja: '1',
  idTransaccion: 'C1',
  idEstado: 'VENTA_EN_CURSO',
  tipoOrigen: 'TIENDA',
  codigoEmpresa: 'TINDRA',
  textoEstado: '',
  fechaTrx: '',
  totalAPagar: 990,
  idEstacion: '1',
  nombreAtendedor: '',
  tipoOperacionComercial: '',
}
const frame = (changes = {}) => ({data: {estadoCaja: {...estadoCaja, ...changes}}})
const closed = frame({idEstado: 'VENTA_PENDIENTE_DE_PAGO'})

beforeEach(() => void vi.clearAllMocks())

/** The till's response to the scan, and its messages after that. */
async function follow(answer: object | undefined, ...frames: object[]) {
  session.enrol.mockResolvedValue(answer)
  const onSaleClosed = vi.fn()
  const till = new TillConnection('37001001', Date.now(), onSaleClosed)
  await till.follow()
  const [, hear] = session.follow.mock.calls.at(-1) as [string, (frame: object) => void]
  for (const next of frames) if (!session.stop.mock.calls.length) hear(next)
  return {till, onSaleClosed}
}

test('a till that does not respond is followed until it does', async () => {
  const {till} = await follow(undefined)
  expect(till.notice).toBe('Problemas de conexión')
  const {till: heard} = await follow(undefined, {data: {}})
  expect(heard.notice).toBe('')
  expect(session.stop).not.toHaveBeenCalled()
})

test.each(['404', 404])('an unknown till says so, and is left alone', async statusCode => {
  const {till} = await follow({statusCode, error: {userMessage: 'No encontramos esta caja.'}})
  expect(till.notice).toBe('No encontramos esta caja.')
  expect(session.stop).toHaveBeenCalled()
})

test.each(['201', '206'])('a sale that a till tells with "%s" counts', async statusCode => {
  const {till} = await follow({statusCode, ...frame()})
  expect(till).toMatchObject({notice: '', message: {idTransaccion: 'C1'}})
})

test('a message that cannot be read changes nothing', async () => {
  const {till} = await follow(frame(), frame({totalAPagar: null}), frame({totalAPagar: '1.000'}))
  expect(till.message).toMatchObject({totalAPagar: 990, detalleVenta: []})
})

test('the closed sale goes to the checkout, and the connection ends', async () => {
  const {onSaleClosed} = await follow(frame(), closed)
  expect(onSaleClosed).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({idTransaccion: 'C1'}))
  expect(session.stop).toHaveBeenCalled()
})

const line = (codigoProd: string, monto: number) => ({codigoProd, cantidad: 1, precio: monto, monto})
const [water, crisps, coffee] = [line('water', 990), line('crisps', 1500), line('coffee', 2990)]
const sale = (idTransaccion: string, ...detalleVenta: (typeof water)[]) =>
  frame({idTransaccion, detalleVenta, totalAPagar: detalleVenta.reduce((sum, {monto}) => sum + monto, 0)})

test.each([
  ['the till names the previous sale before it begins', [sale('C0'), sale('C1', water)], 'C1'],
  [
    'a product is taken out, and the closed sale has another id',
    [sale('C1', water, crisps), sale('C1', crisps), sale('C2', crisps)],
    'C2',
  ],
  [
    'the till names the sale only when it is closed, and then deducts a discount',
    [sale('', water, crisps), sale('C1', water, crisps, line('discount', -300))],
    'C1',
  ],
  ['the next customer pays more', [sale('C1', water), sale('C2', coffee)], 'C1'],
  ['the next customer takes fewer of the same product', [sale('C1', water, water), sale('C2', water)], 'C1'],
  ['the next customer begins with the same product', [sale('C1', water), sale('C2'), sale('C2', water)], 'C1'],
])('a customer sees only their own sale: %s', async (_, [first, ...frames], shown) => {
  const {till} = await follow(first, ...frames)
  expect(till.message?.idTransaccion).toBe(shown)
  expect(till.notice.includes('ya terminó')).toBe(shown !== frames.at(-1)?.data.estadoCaja.idTransaccion)
})
