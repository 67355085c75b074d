/* Browsers may forbid to store anything, or have no room for it: each of these can fail. */
export const storedPreferences = {
  read: async (key: string): Promise<string | undefined> => localStorage.getItem(key) ?? undefined,
  write: async (key: string, value: string): Promise<void> => localStorage.setItem(key, value),
  remove: async (key: string): Promise<void> => localStorage.removeItem(key),
}
