/* Replaces the notifications of a phone in the browser: a banner at the top of the app. */

const shownMs = 10_000

/** Cuts text after a number of lines, as phones do. */
const maxLines = (lines: number) =>
  `display:-webkit-box;-webkit-box-orient:vertical;-webkit-line-clamp:${lines};overflow:hidden;overflow-wrap:anywhere;`

const styles = {
  list: 'position:absolute;z-index:1000;top:max(8px,env(safe-area-inset-top));left:8px;right:8px;display:grid;gap:8px;pointer-events:none',
  card:
    'pointer-events:auto;display:flex;align-items:flex-start;border-radius:16px;background:#fff;color:#0c122d;' +
    'box-shadow:0 6px 24px #0c122d40;font:400 14px/1.35 TTNorms,sans-serif',
  message:
    'flex:1;min-width:0;padding:12px 0 12px 16px;border:0;background:none;font:inherit;color:inherit;text-align:left;cursor:pointer',
  title: `${maxLines(1)}font-weight:700`,
  body: `${maxLines(3)}white-space:pre-line`,
  close: 'width:44px;height:44px;border:0;background:none;font:inherit;font-size:20px;color:#62677b;cursor:pointer',
}

function element<Tag extends 'div' | 'button' | 'span'>(tag: Tag, style: string, text = '') {
  const made = document.createElement(tag)
  made.style.cssText = style
  made.textContent = text
  return made
}

let list: HTMLElement | undefined

/** Shows a banner on top of earlier ones, and removes it after ten seconds. */
export function showBanner(title: string, body: string, onTap: () => void) {
  if (!list) {
    list = element('div', styles.list)
    list.setAttribute('role', 'status')
    document.getElementById('root')?.append(list)
  }
  const card = element('div', styles.card)
  const message = element('button', styles.message)
  const close = element('button', styles.close, '×')
  close.setAttribute('aria-label', 'Cerrar notificación')
  message.append(element('span', styles.title, title), element('span', styles.body, body))
  card.append(message, close)
  list.prepend(card)

  const timer = setTimeout(() => card.remove(), shownMs)
  const remove = () => {
    clearTimeout(timer)
    card.remove()
  }
  close.onclick = remove
  message.onclick = () => {
    remove()
    onTap()
  }
}

export const takeBannersAway = () => list?.replaceChildren()
