/** A registered phone or browser, with its own data. */
export interface Device {
  id: string
  pushToken: string
  /**
   * The session of its last registration. Earlier ones, for example from before the app was deleted, belong to users
   * who have left.
   */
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

  /** Deletes a phone, unless a user was signed in there or it has registered again since this session. */
  forget(id: string, sessionId: string) {
    if (!this.usersOf.has(id) && this.byId.get(id)?.sessionId === sessionId) this.byId.delete(id)
  }

  noteSignIn(id: string, userId: string) {
    this.usersOf.set(id, (this.usersOf.get(id) ?? new Set()).add(userId))
  }

  /** Returns whether this user was ever signed in on this device. */
  isKnownOf = (id: string, userId: string | undefined) => !!userId && !!this.usersOf.get(id)?.has(userId)
}
