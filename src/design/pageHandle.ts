import {
  closeScreen,
  currentPage,
  openOver,
  openRoute,
  openRoutes,
  raiseScreen,
  replaceScreen,
  returnToScreen,
  successorOf,
  untilStack,
  type Parameters,
  type RouteName,
} from './navigation'
import {OrvelToastController} from './toast'
import type {OrvelToastType} from '@/values/enumerations'
import type {AnyText} from '@/values/records'

export type ToastContent = {text: AnyText; type?: OrvelToastType}

/**
 * A page that a flow has to itself: `const page = openPage('/cuentas/pagando')`. After a wait it is replaced or closed
 * wherever it lies by then, and where it has gone, nobody else's goes in its place.
 */
export class PageHandle {
  constructor(private key: string | undefined) {}

  /** Or what has taken its place since. */
  private get route() {
    const key = successorOf(this.key ?? '')
    return openRoutes().find(route => route.key === key)
  }

  get isOpen() {
    return !!this.route
  }

  /** The person is on it, whatever dialog or sheet lies over it. */
  get isInFront() {
    return !!this.route && currentPage()?.key === this.route.key
  }

  /** Resolves once it has gone, however that came. */
  get gone(): Promise<void> {
    return untilStack(() => !this.isOpen)
  }

  /** For what can only be said or shown there: waits for who does something else meanwhile. False once it has gone. */
  async isBackInFront(): Promise<boolean> {
    await untilStack(() => this.isInFront || !this.isOpen)
    return this.isOpen
  }

  close() {
    if (this.route) closeScreen(this.route.key)
  }

  /** Whatever lies over it is closed. */
  comeBack() {
    if (this.route) returnToScreen(this.route.key)
  }

  replace<Name extends RouteName>(name: Name, ...params: Parameters<Name>) {
    if (this.route) replaceScreen(this.route.key, name, ...params)
  }

  /** How it ends: in its own place, and for who is elsewhere also as a notice that leads there. */
  replaceAndNotify<Name extends RouteName>(toast: ToastContent, name: Name, ...params: Parameters<Name>) {
    this.replace(name, ...params)
    this.tell(toast, () => openRoute(name, ...params))
  }

  /** Says in a sentence what who is elsewhere would read here, and brings it to them; `open` does so once it has gone. */
  tell({text, type}: ToastContent, open?: () => unknown) {
    if (this.isInFront) return
    const show = () => (this.route ? raiseScreen(this.route.key) : open && void openOver(open))
    OrvelToastController.tell(text, type, this.isOpen || open ? show : undefined)
  }
}

export function openPage<Name extends RouteName>(name: Name, ...params: Parameters<Name>) {
  openRoute(name, ...params)
  const top = openRoutes().at(-1)
  return new PageHandle(top?.name === name ? top.key : undefined)
}

/** The page on which somebody has just tapped. */
export const pageInFront = () => new PageHandle(currentPage()?.key)
