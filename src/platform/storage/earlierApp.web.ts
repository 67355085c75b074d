/** No earlier app in a browser. */
export const earlierApp = {
  readToken: async (): Promise<string | undefined> => undefined,
  deleteDatabase(): void {},
}
