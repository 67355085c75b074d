type HeadedSocket = new (url: string, protocols: undefined, options: {headers: Record<string, string>}) => WebSocket

/** Opens a WebSocket with the access token in a header. */
export const openSocketWithToken = (url: string, accessToken: string): WebSocket =>
  new (WebSocket as unknown as HeadedSocket)(url, undefined, {headers: {access_token: accessToken}})
