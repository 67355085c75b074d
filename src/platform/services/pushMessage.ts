export type PushMessage = {
  /** What the system shows of it; missing in messages that are for the app alone. */
  notification?: {title?: string; body?: string}
  data: Record<string, unknown>
}

export type LocalNotification = {
  id: number
  title: string
  body: string
  /** Comes back when the notification is tapped. */
  payload: string
}
