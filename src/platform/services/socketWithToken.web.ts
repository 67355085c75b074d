/** Opens a WebSocket with the access token among its protocols: browsers can't set headers, and URLs end up in logs. */
export const openSocketWithToken = (url: string, accessToken: string): WebSocket =>
  new WebSocket(url, ['access_token', accessToken])
