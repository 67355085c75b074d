/*
 * Gives the demo world other people to pay and charge. At seeding, each contact becomes a user
 * with a funded wallet, and a few charges between them and Ana go into the shared
 * `world.walletMessages`. Two local routes then play the other person's part: one pays the newest
 * open charge of a user, the other makes a QR charge and can have a second user pay it. Both end
 * in `payCharge`, and both read users and charges from the world, so seeding comes first.
 */
import {day, momentsBefore} from '../server/dates'
import {or, whole} from '@/values/records'
import {HttpError} from '../server/answers'
import type {Call, Feature} from '../server/feature'
import type {User} from '../server/users'
import type {World} from '../server/world'
import {movementTexts, ownSide} from './movementTexts'
import {linkOf, newQrCharge, type Message} from './messages'
import {moveMoney} from './movements'
import {fullName} from './notices'
import {payCharge} from './transfers'

/** Ana's contacts with a wallet. Each can sign in. */
const cast = [
  {phone: 56977771001, name: 'Josefa', surname: 'Lagos', rut: '171234565'},
  {phone: 56977771002, name: 'Martín', surname: 'Cáceres', rut: '162345672'},
  {phone: 56977771003, name: 'Tomás', surname: 'Herrera', rut: '15345678K'},
  {phone: 56977771004, name: 'Valentina', surname: 'Ríos', rut: '18456789K'},
]

export const friends: Feature = {
  open: {'POST local charge-payment': payNewestCharge, 'POST local qr-charge': showQrCharge},
  seed(world) {
    // The users come back in the order of `cast`, so reordering that list would give the charges
    // to other people. Josefa is skipped here but still gets her wallet.
    const [, martin, tomas, valentina] = cast.map(person => settle(world, person)) as [User, User, User, User]
    const {ana} = world.people
    const momentOf = momentsBefore(world.clock.now())
    const charge = (id: string, share: number, from: User, to: User, pesos: number, comment: string): Message => ({
      id,
      at: momentOf(0, share),
      from,
      to,
      kind: 'COBRO',
      state: 'CREADA',
      pesos,
      comment,
    })
    world.walletMessages.push(
      charge('cobro-tomas', 0.87, tomas, ana, 5000, 'Cancha del martes'),
      charge('cobro-valentina', 0.8, ana, valentina, 9500, 'Regalo de la Jose'),
      {...charge('cobro-martin', 0.4, ana, martin, 7300, 'Taxi'), state: 'ELIMINADA'},
    )
    // Newest first. `payNewestCharge` takes the first match, so without this order it could pay an
    // older charge.
    world.walletMessages.sort((one, other) => other.at - one.at)
  },
}

/** Pays the latest charge that a user has received. */
function payNewestCharge({world, read}: Call) {
  const user = world.users.withPhone(read({phone: whole}).phone)
  const charge = world.walletMessages.find(({to, kind, state}) => to === user && kind === 'COBRO' && state === 'CREADA')
  if (!user || !charge) throw new HttpError(400)
  payCharge(world, user, charge)
  return {}
}

/** Creates a QR charge of another user. With `payer`, that user is already paying it, which takes 30 seconds. */
function showQrCharge({world, read}: Call) {
  const {phone, pesos, payer} = read({phone: whole, pesos: whole, payer: or(whole, undefined)})
  const from = world.users.withPhone(phone)
  // Without a payer this stays undefined and the charge is left open. A payer whose phone is
  // unknown ends in a 404 before a charge is created.
  const other = payer && world.users.withPhone(payer)
  if (!from || (payer && !other)) throw new HttpError(404)
  const charge = newQrCharge(world, from, pesos, '')
  if (other) {
    // In this state `payNewestCharge` no longer finds the charge, because it looks only for
    // `CREADA`.
    charge.state = 'PROCESANDO'
    world.clock.after(30, () => payCharge(world, other, charge))
  }
  return {code: linkOf(charge)}
}

function settle(world: World, person: (typeof cast)[number]): User {
  const mail = `${person.name}.${person.surname}@correo.cl`
    .normalize('NFD')
    .replace(/[^\w.@]/g, '')
    .toLowerCase()
  const user = world.users.add({...person, mail, mailValidated: true, password: world.people.ana.password})
  user.walletState = 1
  moveMoney(world, user, {
    id: `${user.id}-abono`,
    from: 'banks',
    at: world.clock.now() - 30 * day,
    pesos: 120_000,
    tipo: 'ABONOS',
    subTipo: 'TRANSFERENCIA',
    texts: movementTexts(
      'Abono por transferencia',
      'Transferencia bancaria',
      [fullName(user), 'Banco Andino'],
      ownSide(user),
    ),
  })
  return user
}
