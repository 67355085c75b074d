import {endVisit} from '@/network/credentials'

export {rememberPerson} from '@/network/credentials'

type Holder = object & {dispose?(): void}

const drops = new Set<() => void>()

/**
 * Creates a state holder that belongs to the user. It is created on first use, shared from then on, and dropped at
 * sign-out together with its timers and polls: `export const wallet = perUser(() => new WalletStore())`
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

/** Drops everything that belongs to the user, so that the next one finds none of it. */
export function dropUser() {
  endVisit()
  for (const drop of drops) {
    drops.delete(drop)
    drop()
  }
}
