/*
 * Lets users redeem codes from friends and campaigns, and shows them the friends who redeemed
 * theirs. A friend's code pays in two steps: the new user gets coupons at once, and the inviter
 * gets one only when `settleSale` calls the `rewardInviter` function that `useCode` has left on
 * the new user. Codes of users are not stored but derived from name and phone whenever they are
 * compared.
 */
import {text} from '@/values/records'
import {accepted} from '../server/answers'
import type {Feature, UserCall} from '../server/feature'
import type {User} from '../server/users'
import {giveCoupon, litreDiscount, welcomeCoffee} from './coupons'

/** A user who has redeemed the code of another one. */
interface Friend {
  name: string
  surname: string
  at: number
  /**
   * False until the friend's first purchase, and the only thing that tells waiting from redeemed
   * friends in `getFriends`.
   */
  hasBought: boolean
}

declare module '../server/users' {
  interface User {
    friends: Friend[]
    /** Redeemed codes. Each can be used once, and only one of them can be a friend's. */
    usedCodes: string[]
    /** Called at the first purchase of a user who has redeemed a friend's code. */
    rewardInviter?: (now: number) => void
  }
}

/** Returns at least eight characters, because the app accepts no shorter codes. */
export const referralCode = ({name, phone}: User) => {
  // NFD splits an accented letter into its base letter and a mark, and the pattern then drops the
  // mark, so "José" gives "JOSE" and not "JOS".
  const letters = name
    .normalize('NFD')
    .replace(/[^a-z]/gi, '')
    .toUpperCase()
  // Short names take more digits of the phone: "ANA" has 3 letters, so the last 5 digits follow,
  // as in ANA11111. From 4 letters on it is 4 digits.
  return letters + String(phone).slice(-Math.max(4, 8 - letters.length))
}

/** Codes from campaigns. */
const campaignCodes = ['BRIO2026', 'VIAJESEGURO']

export const referrals: Feature = {
  channels: {'telefono/personas/referidosinput': {INFORMACIONORIGEN_GET: getFriends, CANJE_POST: useCode}},
  newUser: () => ({friends: [], usedCodes: []}),
  seed({people: {ana}, clock}) {
    const friend = (name: string, surname: string, days: number, hasBought: boolean) => ({
      name,
      surname,
      at: clock.now() - days * 24 * 60 * 60 * 1000,
      hasBought,
    })
    ana.friends = [
      friend('Felipe', 'Araya', 2, false),
      friend('Javiera', 'Morales', 9, true),
      friend('Ignacio', 'Fuentes', 26, true),
    ]
  },
}

function getFriends({user: {friends}}: UserCall) {
  // With the three friends from `seed`, 1 is waiting and 2 count as redeemed.
  const waiting = friends.filter(({hasBought}) => !hasBought).length
  return inner('200', {
    contadorPendienteCreacion: 0,
    contadorPendienteTransaccion: waiting,
    contadorCanjeados: friends.length - waiting,
    contadorPendienteTotales: waiting,
    canjes: friends.map(({name, surname, at, hasBought}) => ({
      nombreUsuarioDestino: name,
      apellidoUsuarioDestino: surname,
      estado: hasBought ? 'Canjeado' : 'Pendiente',
      mensajeEstado: hasBought ? 'Canjeado' : 'Falta su compra',
      fechaCreacionCanje: new Date(at).toISOString(),
    })),
  })
}

function useCode({world, user, read, now}: UserCall) {
  const code = read({referidoId: text}).referidoId.trim().toUpperCase()
  const inviter = world.users.all().find(candidate => referralCode(candidate) === code)
  // Checked before the limit of one friend, so that repeating a friend's code gets this message
  // and not the one about the welcome gift.
  if (user.usedCodes.includes(code)) return refuse('Ya usaste este código', 'Cada código se puede usar una sola vez.')
  // Campaign codes return here and so don't take up the one friend's code that a user may redeem.
  if (campaignCodes.includes(code)) {
    user.usedCodes.push(code)
    giveCoupon(user, welcomeCoffee, now())
    return inner('200', {})
  }
  if (!inviter) return refuse('No encontramos este código', 'Revisa que esté bien escrito e inténtalo de nuevo.')
  if (inviter === user) return refuse('Este código es tuyo', 'Compártelo con tus amigos para que ambos ganen.')
  // `settleSale` clears `rewardInviter` after the first purchase. From then on only the used codes
  // show that a friend's code was redeemed.
  if (user.rewardInviter || user.usedCodes.some(used => !campaignCodes.includes(used)))
    return refuse('Ya recibiste tu regalo de bienvenida', 'Puedes usar el código de un solo amigo.')
  user.usedCodes.push(code)
  giveCoupon(user, welcomeCoffee, now())
  giveCoupon(user, litreDiscount(50), now())
  const friend = {name: user.name, surname: user.surname, at: now(), hasBought: false}
  inviter.friends.unshift(friend)
  // Changes the same `friend` object that is in the inviter's list, so a copy in either place
  // would leave the friend pending. The coupon is given with the time of the purchase, not that of
  // the redemption.
  user.rewardInviter = at => {
    friend.hasBought = true
    giveCoupon(inviter, litreDiscount(50), at)
  }
  return inner('200', {})
}

/** The responses of this channel have the result in another `data` object. */
const inner = (statusCode: string, data: object) => accepted({statusCode, data})

const refuse = (tituloError: string, bajadaError: string) =>
  accepted({statusCode: '500', dataError: {tituloError, bajadaError}})
