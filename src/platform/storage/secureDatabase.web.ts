const row = (key: string) => `secure/${key}`

/** The encrypted values of the app's secrets. */
export const secureDatabase = {
  read: async (key: string): Promise<string | undefined> => localStorage.getItem(row(key)) ?? undefined,
  has: async (key: string): Promise<boolean> => row(key) in localStorage,
  write: async (key: string, value: string): Promise<void> => localStorage.setItem(row(key), value),
  remove: async (key: string): Promise<void> => localStorage.removeItem(row(key)),
}

/** All tabs write into one store, and each hears of the others. */
export const whenWrittenElsewhere = (key: string, listener: () => void) =>
  addEventListener('storage', event => event.key === row(key) && event.newValue !== null && listener())

/** The same for what another tab takes away; without a key everything has gone. */
export const whenTakenElsewhere = (key: string, listener: () => void) =>
  addEventListener('storage', event => [row(key), null].includes(event.key) && event.newValue === null && listener())
