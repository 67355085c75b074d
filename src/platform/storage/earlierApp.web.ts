/** There was no earlier app in the browser. */
export const earlierApp = {
  readToken: async (): Promise<string | undefined> => undefined,
  deleteDatabase(): void {},
}
