import {preferences} from '@/platform/preferences'

const kWelcomePageViewCount = 'kWelcomePageViewCount'

/** Returns how often the welcome page still has to be shown. Default: once. */
export async function readWelcomePageCount(): Promise<number> {
  const stored = await preferences.read(kWelcomePageViewCount)
  return /^\s*[+-]?\d+\s*$/.test(stored ?? '') ? Number(stored) : 1
}

async function consumeWelcomePage(): Promise<void> {
  await preferences.write(kWelcomePageViewCount, String((await readWelcomePageCount()) - 1))
}

/** `openStore` replaces the welcome page with the home of the store. */
export async function closeScanAndGoOnboarding(openStore: () => unknown): Promise<void> {
  await consumeWelcomePage()
  await openStore()
}
