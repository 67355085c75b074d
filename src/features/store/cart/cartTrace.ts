import {preferences} from '@/platform/preferences'

const trace = 'storeCartKept'

/** Notes that a cart was saved, so that sign-out opens the database of the carts only when necessary. */
export const noteCart = () => preferences.write(trace, 'true')

/** Deletes the saved carts at sign-out. */
export async function forgetCarts(): Promise<void> {
  if (!(await preferences.read(trace))) return
  await (await import('./savedCarts')).forgetCarts()
  await preferences.remove(trace)
}
