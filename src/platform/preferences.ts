import Storage from 'expo-sqlite/kv-store'

/** Plain preferences: nothing secret. */
export const preferences = {
  read: (key: string): Promise<string | null> => Storage.getItem(key),
  write: (key: string, value: string): Promise<void> => Storage.setItem(key, value),
  remove: (key: string): Promise<void> => Storage.removeItem(key).then(() => undefined),
}
