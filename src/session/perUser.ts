import {endVisit} from '@/network/credentials'

export {rememberPerson} from '@/network/credentials'

type Holder = object & {dispose?(): void}

const drops = new Set<() => void>()

/**
 * A state holder that belongs to the signed-in person: made on first use, shared from then on, and dropped at
 * sign-out together with its timers and polls. `export const wallet = perUser(() => new WalletStore())`
 */
export function perUser<T extends Holder>(make: () => T): () => T {
  let held: T | undefined
  const drop = () => {
    const holder = held
    held = undefined
    holder?.dispose?.()
  }
  return () => {
    if (!held) {
      held = make()
      drops.add(drop)
    }
    return held
  }
}

/** Nothing of the person who leaves may meet the next one. */
export function dropUser() {
  endVisit()
  for (const drop of drops) {
    drops.delete(drop)
    drop()
  }
}
