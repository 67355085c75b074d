import {preferences} from '@/platform/preferences'

const trace = 'storeCartKept'

/** Carts lie in a database that is opened at sign-out only when there may be one. */
export const noteCart = () => preferences.write(trace, 'true')

/** At sign-out: a cart belongs to the person who has filled it. */
export async function forgetCarts(): Promise<void> {
  if (!(await preferences.read(trace))) return
  await (await import('./savedCarts')).forgetCarts()
  await preferences.remove(trace)
}
