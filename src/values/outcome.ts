/** What a feature tells its screens when an operation has failed: what to show, and what went wrong. */
export type ApiError = {
  userMessage: string
  userMessageSub: string
  /** For developers. */
  errorMessage: string
  /** The answer's own code, the HTTP status as text, or a word. */
  statusCode: string
  exception?: unknown
  /** The picture to show with the message. */
  icon?: string
}

export type ApiOutcome<T> = {data: T; error?: undefined} | {error: ApiError; data?: undefined}

export const failed = (error: Partial<ApiError>): {error: ApiError} => ({
  error: {userMessage: '', userMessageSub: '', errorMessage: '', statusCode: '500', ...error},
})
