/*
 * Lengthens the lists of one user with copies of entries that the user already has, so the new
 * ones are shaped like the old. A message in the notification centre and a purchase must exist;
 * without them the call fails with 404 before anything is changed. Parking payments are optional.
 */
import {whole} from '@/values/records'
import {giveCoupon, welcomeCoffee} from '../loyalty'
import {HttpError} from '../server/answers'
import {day} from '../server/dates'
import type {Call} from '../server/feature'

const messages = 1000
const coupons = 300
const purchases = 2000
const stays = 1000

/** Adds the data of many years to a user, for example {"phone": 56911111111}, to test the app with long lists. */
export function addYears({world, read, now}: Call) {
  const user = world.users.withPhone(read({phone: whole}).phone)
  if (!user) throw new HttpError(404)
  const {inbox} = user
  const [message, purchase] = [inbox.find(({place}) => place === 'buzon'), user.purchases[0]]
  if (!message || !purchase) throw new HttpError(404)
  const earlier = <Item>(count: number, make: (index: number) => Item) =>
    Array.from({length: count}, (_, at) => make(at))
  inbox.push(
    ...earlier(messages, index => ({
      ...message,
      id: `antiguo-${index}`,
      isRead: true,
      sentAt: now() - index * 3 * day,
    })),
  )
  // The coupons are valid for 10 to 59 days, so they don't all expire together.
  earlier(coupons, index => giveCoupon(user, {...welcomeCoffee, validDays: 10 + (index % 50)}, now()))
  user.purchases.push(
    ...earlier(purchases, index => ({...purchase, codigoTx: `antigua-${index}`, at: now() - (index + 1) * day})),
  )
  // Some copies may be newer than the existing purchases, so the whole list is put in order again,
  // newest first.
  user.purchases.sort((one, other) => other.at - one.at)
  const payments = user.parking?.payments ?? []
  const [payment] = payments
  if (payment) payments.push(...earlier(stays, index => ({...payment, at: now() - (index + 2) * day})))
  return {}
}
