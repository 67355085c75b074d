/** Plain preferences: nothing secret. */
export const preferences = {
  // A key that was never written reads as null. Since these functions are async, an exception from
  // localStorage reaches callers as a rejected promise.
  read: async (key: string): Promise<string | null> => localStorage.getItem(key),
  write: async (key: string, value: string): Promise<void> => localStorage.setItem(key, value),
  remove: async (key: string): Promise<void> => localStorage.removeItem(key),
}
