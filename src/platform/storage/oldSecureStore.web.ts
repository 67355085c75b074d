/** There was no earlier version in the browser. */
export const oldSecureStore = {
  readAll: async (): Promise<[key: string, value: string][]> => [],
  remove: async (_key: string): Promise<void> => {},
}
