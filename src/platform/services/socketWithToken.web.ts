/** Browsers send no headers with a live connection: the token goes among its protocols, which no log keeps. */
export const openSocketWithToken = (url: string, accessToken: string): WebSocket =>
  new WebSocket(url, ['access_token', accessToken])
