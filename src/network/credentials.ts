/** What signs the app's calls: the session's access token and its secret, as last read or received. */
export const credentials = {accessToken: '', secret: ''}
