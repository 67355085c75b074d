import {preferences} from '@/platform/preferences'

const kWelcomePageViewCount = 'kWelcomePageViewCount'

/** How many more times the welcome to Scan&Go is to be shown: once, unless something else is stored. */
export async function readWelcomePageCount(): Promise<number> {
  const stored = await preferences.read(kWelcomePageViewCount)
  return /^\s*[+-]?\d+\s*$/.test(stored ?? '') ? Number(stored) : 1
}

export async function consumeWelcomePage(): Promise<void> {
  await preferences.write(kWelcomePageViewCount, String((await readWelcomePageCount()) - 1))
}

/** `openStore` puts the store's first page in the place of the welcome. */
export async function closeScanAndGoOnboarding(openStore: () => unknown): Promise<void> {
  await consumeWelcomePage()
  await openStore()
}
