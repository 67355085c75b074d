import type {ComponentType} from 'react'

export type StackScreen = {
  name: string
  screen: ComponentType<{route: {params?: object}}> | ComponentType<object>
  /** A page comes in from the side, a bottom page from the lower edge; an overlay leaves the screen below visible. */
  kind?: 'page' | 'bottomPage' | 'overlay'
}

export type ScreenStackProps = {screens: StackScreen[]}
