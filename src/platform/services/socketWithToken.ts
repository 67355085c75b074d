type HeadedSocket = new (url: string, protocols: undefined, options: {headers: Record<string, string>}) => WebSocket

/** A live connection that tells who opens it. */
export const openSocketWithToken = (url: string, accessToken: string): WebSocket =>
  new (WebSocket as unknown as HeadedSocket)(url, undefined, {headers: {access_token: accessToken}})
