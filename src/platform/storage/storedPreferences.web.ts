/* Each function may throw: the browser can block storage or have no space left. */
export const storedPreferences = {
  read: async (key: string): Promise<string | undefined> => localStorage.getItem(key) ?? undefined,
  write: async (key: string, value: string): Promise<void> => localStorage.setItem(key, value),
  remove: async (key: string): Promise<void> => localStorage.removeItem(key),
}
