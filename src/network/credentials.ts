/** What signs the app's calls: the session's access token and its secret, as last read or received. */
export const credentials = {
  accessToken: '',
  secret: '',
  /** While the device is being registered, signed calls wait for their credentials. */
  registering: undefined as Promise<unknown> | undefined,
}
