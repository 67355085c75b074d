import type {Device} from './Device'
import {isHidden, isSilent, isText, roleOf, textOf, tidy, type Item} from './drawn'

/**
 * Milliseconds after which the app must have announced a text that the user sees all the time. It pauses between two
 * texts in the same place.
 */
const patienceMs = 5000

/** Raises an error when the screen shows an alert or status that the app has not announced. */
export class AnnouncementCheck {
  /** The texts on the screen, by their view. A page that covers them and closes again makes them new ones. */
  private shown = new Map<object, {text: string}>()

  constructor(private readonly device: Device) {}

  check(items: Item[]) {
    const earlier = this.shown
    this.shown = new Map()
    for (const item of items) {
      const role = roleOf(item)
      if (role !== 'alert' && role !== 'status') continue
      const {handle} = item.node
      const texts = textsOf(item)
      const text = texts.join(' ')
      // Browsers announce no changes below a dialog either.
      if (!text || !item.isReachable || isHidden(item)) continue
      const known = earlier.get(handle)
      const entry = known?.text === text ? known : {text}
      this.shown.set(handle, entry)
      if (entry === known) continue
      setTimeout(() => {
        this.device.hand.items()
        if (this.shown.get(handle) !== entry) return
        const announced = tidy(this.device.announced.join(' '))
        const missing = texts.filter(part => !announced.includes(part))
        if (missing.length)
          this.device.onError(new Error(`Shown as ${role}, but never announced: ${missing.join(' ')}`))
      }, patienceMs)
    }
  }
}

/** Returns the texts that a screen reader finds, without those of buttons and links. */
function textsOf(item: Item): string[] {
  const label = item.node.props.accessibilityLabel
  if (isSilent(item) || ['button', 'link'].includes(roleOf(item) ?? '')) return []
  if (label) return [tidy(label)]
  if (isText(item)) return [tidy(textOf(item))].filter(Boolean)
  return item.children.flatMap(textsOf)
}
