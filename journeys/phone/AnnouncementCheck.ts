import type {Device} from './Device'
import {isHidden, isSilent, isText, roleOf, textOf, tidy, type Item} from './drawn'

/** Milliseconds after which the app must have announced a text. It pauses between two texts in the same place. */
const patienceMs = 5000

/** Raises an error when the screen shows an alert or status that the app has not announced. */
export class AnnouncementCheck {
  private readonly seen = new WeakMap<object, string>()

  constructor(private readonly device: Device) {}

  check(items: Item[]) {
    for (const item of items) {
      const role = roleOf(item)
      if (role !== 'alert' && role !== 'status') continue
      const {handle} = item.node
      const texts = textsOf(item)
      const text = texts.join(' ')
      if (this.seen.get(handle) === text) continue
      this.seen.set(handle, text)
      // Browsers announce no changes below a dialog either.
      if (!text || !item.isReachable || isHidden(item)) continue
      setTimeout(() => {
        const isShown = this.device.hand.items().some(({node}) => node.handle === handle)
        if (!isShown || this.seen.get(handle) !== text) return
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
