const row = (key: string) => `secure/${key}`

/** The encrypted secrets of the app. */
export const secureDatabase = {
  read: async (key: string): Promise<string | undefined> => localStorage.getItem(row(key)) ?? undefined,
  has: async (key: string): Promise<boolean> => row(key) in localStorage,
  write: async (key: string, value: string): Promise<void> => localStorage.setItem(row(key), value),
  remove: async (key: string): Promise<void> => localStorage.removeItem(row(key)),
}

/** Calls the listener when another tab has stored a value under this key. */
export const whenWrittenElsewhere = (key: string, listener: () => void) =>
  addEventListener('storage', event => event.key === row(key) && event.newValue !== null && listener())

/** Calls the listener when another tab has removed this key. `event.key` is `null` when it has cleared the storage. */
export const whenTakenElsewhere = (key: string, listener: () => void) =>
  addEventListener('storage', event => [row(key), null].includes(event.key) && event.newValue === null && listener())
