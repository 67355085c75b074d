import {
  closeScreen,
  currentPage,
  navigation,
  openOver,
  openRoute,
  openRoutes,
  replaceScreen,
  returnToScreen,
  type Parameters,
  type RouteName,
} from './navigation'
import {OrvelToastController} from './toast'
import type {OrvelToastType} from '../values/enumerations'

export type News = {text: string; type?: OrvelToastType}

/**
 * A page that a flow has to itself: `const page = openPage('/cuentas/pagando')`. After a wait it is replaced or closed
 * wherever it lies by then, and where it has gone, nobody else's goes in its place.
 */
export class OwnPage {
  constructor(private key: string | undefined) {}

  private get route() {
    return openRoutes().find(({key}) => key === this.key)
  }

  get isOpen() {
    return !!this.route
  }

  /** The person is on it, whatever dialog or sheet lies over it. */
  get isInFront() {
    return !!this.key && currentPage()?.key === this.key
  }

  /** Resolves once it has gone, however that came. */
  get gone(): Promise<void> {
    return new Promise(resolve => {
      if (!this.isOpen) return resolve()
      const stop = navigation.addListener('state', () => {
        if (this.isOpen) return
        stop()
        resolve()
      })
    })
  }

  close() {
    if (this.route) closeScreen(this.route.key)
  }

  /** Whatever lies over it is closed. */
  comeBack() {
    if (this.route) returnToScreen(this.route.key)
  }

  replace<Name extends RouteName>(name: Name, ...params: Parameters<Name>) {
    if (this.key) this.key = replaceScreen(this.key, name, ...params) ?? this.key
  }

  /** How it ends: in its own place, and for who is elsewhere also as a notice that leads there. */
  end<Name extends RouteName>(news: News, name: Name, ...params: Parameters<Name>) {
    this.replace(name, ...params)
    this.tell(news, () => {
      if (this.isInFront) return
      this.close()
      void openOver(() => (this.key = openPage(name, ...params).key))
    })
  }

  /** Says in a sentence what who is on the page can read there. */
  tell({text, type}: News, open?: () => unknown) {
    if (!this.isInFront) OrvelToastController.tell(text, type, open)
  }
}

export function openPage<Name extends RouteName>(name: Name, ...params: Parameters<Name>) {
  openRoute(name, ...params)
  const top = openRoutes().at(-1)
  return new OwnPage(top?.name === name ? top.key : undefined)
}

/** The page on which somebody has just tapped. */
export const pageInFront = () => new OwnPage(currentPage()?.key)
