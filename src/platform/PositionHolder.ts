import {log} from './log'

export type Place = {latitude: number; longitude: number}

/** A phone that was told no for good does not ask again: only its settings can change that. */
export type LocationPermission = 'granted' | 'denied' | 'permanentlyDenied'

type Locator = {
  permission: () => Promise<LocationPermission>
  /** Asks the person. */
  request: () => Promise<LocationPermission>
  /** Whether the phone looks for its place at all, whoever may know it. */
  isOn: () => Promise<boolean>
  /** Where the phone is now; may take for ever. */
  locate: () => Promise<Place>
  /** Where it was when somebody last asked. */
  recall: () => Promise<Place | undefined>
}

/** Where the person is, and the steps until the app may know it. */
export class PositionHolder {
  /** As last found; nothing before. */
  latest: Place | undefined

  constructor(private locator: Locator) {}

  /** Without a question to the person. */
  permission() {
    return this.locator.permission()
  }

  request() {
    return this.locator.request()
  }

  isOn() {
    return this.locator.isOn()
  }

  /** A fresh position; nothing when there is none in time. */
  async find(withinMs = 2000): Promise<Place | undefined> {
    let timer: ReturnType<typeof setTimeout> | undefined
    const limit = new Promise<undefined>(pass => (timer = setTimeout(() => pass(undefined), withinMs)))
    try {
      const located = this.locator.locate().then(place => (this.latest = place))
      return await Promise.race([located, limit])
    } catch (error) {
      log.debug('[PositionHolder] no position: ', error)
      return undefined
    } finally {
      clearTimeout(timer)
    }
  }

  /** The latest position that anybody knows, without waiting for a new one. */
  async recall(): Promise<Place | undefined> {
    return (this.latest ??= await this.locator.recall().catch(() => undefined))
  }
}
