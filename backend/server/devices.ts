/** A phone or browser that has registered, with what it said of itself. */
export interface Device {
  id: string
  pushToken: string
  appVersion: string
  system: string
  /** The one that it registered last. Sessions from before, as of an app that was deleted, are of people who left it. */
  sessionId: string
}

export class Devices {
  private byId = new Map<string, Device>()
  private usersOf = new Map<string, Set<string>>()

  save(device: Device): Device {
    this.byId.set(device.id, device)
    return device
  }

  find = (id: string) => this.byId.get(id)

  noteSignIn(id: string, userId: string) {
    this.usersOf.set(id, (this.usersOf.get(id) ?? new Set()).add(userId))
  }

  /** Whether somebody has been signed in there, ever. */
  isKnownOf = (id: string, userId: string | undefined) => !!userId && !!this.usersOf.get(id)?.has(userId)
}
