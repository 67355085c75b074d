/*
 * Gives the seeded users their wallet data and a history with various kinds of movement. The
 * helpers in `seedAna` take two paths: `moveMoney` posts to the ledger and then adds the entry,
 * while `noteMovement` only adds the entry, for refunds, cancelled movements and the other side of
 * a transfer. Both also send a receipt through the outbox. Ids must differ, because `moveMoney`
 * ignores a known one, but the calls need not follow the dates, because each new entry sorts the
 * history.
 */
import {day, momentsBefore} from '../server/dates'
import type {User} from '../server/users'
import type {World} from '../server/world'
import {movementTexts, ownSide, type MovementTexts, type Side} from './movementTexts'
import {moveMoney, noteMovement, type WalletMovement} from './movements'

/** Ana has used her wallet for two years; Carla has just put her first money into hers. */
export function seedWallets(world: World) {
  const {ana, bruno, carla} = world.people
  for (const user of [ana, carla]) user.walletState = 1
  bruno.contactData = {...bruno.contactData, direccion: '', numeroDireccion: '', profesion: ''}
  ana.hasBusiness = true
  ana.walletSince = world.clock.now() - 700 * day
  ana.contactData = {
    ...ana.contactData,
    direccion: 'Los Olmos 1234, Ñuñoa',
    numeroDireccion: '1234',
    profesion: 'Arquitecta',
  }
  // Carla's 250_000 come first, since she pays Ana 8000 in `seedAna`.
  seedCarla(world, carla)
  seedAna(world, ana, carla)
}

function seedCarla(world: World, carla: User) {
  moveMoney(world, carla, {
    id: 'carla-abono',
    from: 'banks',
    at: momentsBefore(world.clock.now())(0, 0.4),
    pesos: 250_000,
    tipo: 'ABONOS',
    subTipo: 'TRANSFERENCIA',
    texts: movementTexts(
      'Abono por transferencia',
      'Transferencia bancaria',
      ['Carla Muñoz', 'Banco Andino'],
      ownSide(carla),
    ),
  })
}

function seedAna(world: World, ana: User, carla: User) {
  const momentOf = momentsBefore(world.clock.now())
  const own = ownSide(ana)
  const card: Side = ['Tarjeta digital', 'Mastercard 4821']
  const bank: Side = ['Banco de la Costa', 'Cuenta Corriente N° 00218834501']
  // `from` makes `moveMoney` credit Ana, and `to` in `out` debits her; neither has to give a
  // `signo`.
  const into = (id: string, at: number, pesos: number, subTipo: string, text: MovementTexts) =>
    moveMoney(world, ana, {id, from: 'banks', at, pesos, tipo: 'ABONOS', subTipo, texts: text})
  const out = (id: string, at: number, pesos: number, subTipo: string, text: MovementTexts) =>
    moveMoney(world, ana, {id, to: 'sellers', at, pesos, tipo: 'RETIROS', subTipo, texts: text})
  // Takes `comment` out of `more`, because it belongs in the texts and not in the movement. The
  // rest of `more` can override the defaults, but not `texts`, which comes last.
  const byCard = (
    id: string,
    at: number,
    pesos: number,
    shop: Side,
    {comment, ...more}: Partial<WalletMovement> & {comment?: string} = {},
  ) => {
    const text = movementTexts('Compra con tarjeta', 'Compra en línea', card, shop, comment)
    const movement = {
      id,
      at,
      pesos,
      tipo: 'RETIROS',
      subTipo: 'AUTORIZACION',
      byCard: true,
      ...more,
      texts: text,
    } as const
    // A cancelled purchase has moved no money.
    if (more.estado === 'NOK') return noteMovement(world, ana, {signo: 'DEBITO', ...movement})
    return moveMoney(world, ana, {to: 'sellers', ...movement})
  }
  // Writes one transfer into both histories under one id. The ledger gets it once, from Ana's
  // side; Carla's entry is only noted, with the opposite sign. Both share the texts, and the sign
  // picks the title: for Ana's 12_500, her receipt says 'Pago realizado' and Carla's 'Pago
  // recibido'.
  const transfer = (id: string, at: number, pesos: number, subTipo: string, isIn: boolean, comment = '') => {
    const [giver, taker] = isIn ? [carla, ana] : [ana, carla]
    const text = movementTexts(
      'Pago realizado',
      'Pago entre usuarios',
      ownSide(giver),
      ownSide(taker),
      comment,
      'Pago recibido',
    )
    const shared = {id, at, pesos, tipo: 'TRANSFERENCIASINTERNAS', subTipo, texts: text} as const
    moveMoney(world, ana, isIn ? {...shared, from: `wallet:${carla.id}`} : {...shared, to: `wallet:${carla.id}`})
    noteMovement(world, carla, {...shared, signo: isIn ? 'DEBITO' : 'CREDITO'})
  }

  // A salary and regular purchases for six months, then one movement for each kind of receipt.
  for (let month = 5; month >= 0; month--) {
    // Each month adds 180_000 and takes 32_000, 41_990 and 50_000, which leaves 56_010, or 336_060
    // after six months. The month in each id keeps the ledger from taking the next salary for a
    // repeat.
    into(
      `ana-sueldo-${month}`,
      momentOf(month, 0.05),
      180_000,
      'TRANSFERENCIA',
      movementTexts('Abono por transferencia', 'Transferencia bancaria', ['Estudio Rivera SpA', 'Banco Andino'], own),
    )
    out(
      `ana-combustible-${month}`,
      momentOf(month, 0.1),
      32_000,
      'PAGO',
      movementTexts('Pago con Orvel Pay', 'Combustible', own, ['Orvel Providencia', 'Combustible']),
    )
    byCard(`ana-super-${month}`, momentOf(month, 0.2), 41_990, ['Mercado del Barrio', 'Nacional'], {
      confirmedAt: momentOf(month, 0.25),
    })
    out(
      `ana-retiro-${month}`,
      momentOf(month, 0.3),
      50_000,
      'RETIRO_TRANSFERENCIA',
      movementTexts('Retiro a cuenta bancaria', 'Transferencia bancaria', own, bank),
    )
  }
  into(
    'ana-abono-tef',
    momentOf(0, 0.45),
    120_000,
    'TRANSFERENCIA',
    movementTexts('Abono por transferencia', 'Transferencia bancaria', bank, own),
  )
  // The explicit `signo` replaces the 'CREDITO' that `from` would give. The 20_000 still come in;
  // only the entry is shown as a debit.
  moveMoney(world, ana, {
    id: 'ana-abono-tarjeta',
    from: 'banks',
    at: momentOf(0, 0.5),
    pesos: 20_000,
    tipo: 'ABONOS',
    subTipo: 'TARJETA',
    signo: 'DEBITO',
    texts: movementTexts('Abono con tarjeta', 'Abono con tarjeta', ['Visa', '**** 6623'], own),
  })
  into(
    'ana-regularizacion',
    momentOf(0, 0.55),
    1500,
    'REGULARIZACION',
    movementTexts('Abono por regularización', 'Regularización', ['Orvel Pay'], own),
  )
  const store: Side = ['Tindra Providencia', 'Av. Providencia 1550']
  const cash = {tipo: 'TRANSFERENCIASINTERNAS', from: 'stores'} as const
  // Money comes in here in spite of the 'RETIRO' in `subTipo`: `from` credits Ana with 15_000.
  moveMoney(world, ana, {
    ...cash,
    id: 'ana-efectivo',
    at: momentOf(0, 0.6),
    pesos: 15_000,
    subTipo: 'RETIRO_COMERCIO',
    texts: movementTexts('Abono en efectivo', 'Abono en efectivo', store, own),
  })
  // Only noted, so the balance stays as it is. Without an `estado`, `tellMovement` reports 'OK'
  // next to this description.
  noteMovement(world, ana, {
    id: 'ana-retiro-anulado',
    at: momentOf(0, 0.62),
    pesos: 10_000,
    tipo: 'TRANSFERENCIASINTERNAS',
    subTipo: 'ABONO_COMERCIO',
    signo: 'DEBITO',
    estadoDescripcion: 'REVERSA_FORZADA',
    texts: movementTexts('Retiro en efectivo', 'Retiro en efectivo', own, store),
  })
  transfer('ana-paga-carla', momentOf(0, 0.7), 12_500, 'PAGO', false, 'Almuerzo del jueves')
  transfer('carla-paga-ana', momentOf(0, 0.75), 8000, 'COBRO', true, 'Entradas del cine')
  // 5.99 at a rate of 950 is 5690.5, kept as 5690 whole pesos, which is what leaves the wallet.
  byCard('ana-musica', momentOf(0, 0.77), 5690, ['Tienda de música', 'Internacional'], {
    confirmedAt: momentOf(0, 0.8),
    abroad: {moneda: 'USD', monto: '5.99', tipoCambio: '950'},
  })
  byCard('ana-zapatos', momentOf(0, 0.85), 39_990, ['Zapatería Central', 'Nacional'], {
    estado: 'NOK',
    comment: 'El comercio anuló la compra. El dinero sigue en tu cuenta.',
  })
  // The empty `estado` marks an open refund: it is in the history, but the 17_990 aren't in the
  // balance.
  noteMovement(world, ana, {
    id: 'ana-devolucion',
    at: momentOf(0, 0.9),
    pesos: 17_990,
    tipo: 'ABONOS',
    subTipo: 'AUTORIZACION',
    signo: 'CREDITO',
    byCard: true,
    estado: '',
    texts: movementTexts(
      'Devolución de comercio',
      'Devolución',
      ['Librería del Puerto', 'Nacional'],
      card,
      'El comercio puede tardar hasta 10 días en devolver el dinero.',
    ),
  })
  noteMovement(world, ana, {
    id: 'ana-devolucion-rechazada',
    at: momentOf(0, 0.4),
    pesos: 12_990,
    tipo: 'ABONOS',
    subTipo: 'AUTORIZACION',
    signo: 'CREDITO',
    byCard: true,
    estado: 'NOK',
    texts: movementTexts('Devolución rechazada', 'Devolución', ['Ropa del Sur', 'Nacional'], card, ''),
  })
  out(
    'ana-combustible-hoy',
    momentOf(0, 0.98),
    25_000,
    'PAGO',
    movementTexts('Pago con Orvel Pay', 'Combustible', own, ['Orvel Los Leones', 'Combustible'], ''),
  )
  // Unlike the refund, this open purchase moves its 3490 at once, because `byCard` leaves out the
  // ledger only for 'NOK'. It has no `confirmedAt`, so `tellMovement` leaves that date out.
  byCard('ana-cafe', momentOf(0, 0.99), 3490, ['Café de la Esquina', 'Nacional'], {
    estado: '',
    comment: 'El comercio aún no confirma la compra.',
  })
}
