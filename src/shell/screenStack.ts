import type {ComponentType} from 'react'

export type StackScreen = {
  name: string
  screen: ComponentType<{route: {params?: object}}> | ComponentType<object>
  /** A page enters from the side, and a bottom page from the lower edge. An overlay leaves the screen below visible. */
  kind?: 'page' | 'bottomPage' | 'overlay'
}

export type ScreenStackProps = {screens: StackScreen[]}
