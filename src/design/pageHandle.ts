import {useRoute} from '@react-navigation/native'
import {useMemo} from 'react'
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
 * A reference to one open page: `const page = openPage('/cuentas/pagando')`. Replaces or closes exactly this page, even
 * if others lie over it, and does nothing once it is gone.
 */
export class PageHandle {
  constructor(private key: string | undefined) {}

  /** The page, or the one that has replaced it. */
  private get route() {
    const key = successorOf(this.key ?? '')
    return openRoutes().find(route => route.key === key)
  }

  get isOpen() {
    return !!this.route
  }

  /** Whether the user is on this page, ignoring dialogs and sheets above it. */
  get isInFront() {
    return !!this.route && currentPage()?.key === this.route.key
  }

  /** Resolves when the page has been closed, for whatever reason. */
  get gone(): Promise<void> {
    return untilStack(() => !this.isOpen)
  }

  /**
   * Waits until the user is on this page, before a dialog or the next page opens. Returns `false` if the page has been
   * closed.
   */
  async isBackInFront(): Promise<boolean> {
    await untilStack(() => this.isInFront || !this.isOpen)
    return this.isOpen
  }

  close() {
    if (this.route) closeScreen(this.route.key)
  }

  /** Closes everything above this page. */
  comeBack() {
    if (this.route) returnToScreen(this.route.key)
  }

  replace<Name extends RouteName>(name: Name, ...params: Parameters<Name>) {
    if (this.route) replaceScreen(this.route.key, name, ...params)
  }

  /** Replaces the page with its result. A user who is elsewhere also gets a toast that opens the result. */
  replaceAndNotify<Name extends RouteName>(toast: ToastContent, name: Name, ...params: Parameters<Name>) {
    this.replace(name, ...params)
    this.tell(toast, () => openRoute(name, ...params))
  }

  /**
   * Shows a toast to a user who is on another page. A tap on it brings this page to the front, or calls `open` if the
   * page has been closed.
   */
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

/** Returns a handle of the page that calls it, even if another one has opened over it before it was rendered. */
export function usePage(): PageHandle {
  const {key} = useRoute()
  return useMemo(() => new PageHandle(key), [key])
}

/** Returns a handle of the current page. Call it directly after a tap, before any wait. */
export const pageInFront = () => new PageHandle(currentPage()?.key)
