export type PushMessage = {
  /** The visible part. Missing in messages that only the app reads. */
  notification?: {title?: string; body?: string}
  data: Record<string, unknown>
}

export type LocalNotification = {
  id: number
  title: string
  body: string
  /** Returned to the app when the user taps the notification. */
  payload: string
}
