import {observer} from 'mobx-react-lite'
import type {ReactElement, ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {Motion} from '../motion/Motion'
import {Retry} from '../notices/Retry'
import {OrvelLoader} from '../OrvelLoader'
import type {Loadable} from './Loadable'
import {Outdated} from './Outdated'
import type {AnyText} from '@/values/records'

type LoadedProps<T> = {
  of: Loadable<T>
  /** Until the first answer; the loader when left out. */
  placeholder?: ReactNode
  /** When nothing is known: what `Retry` says. */
  title?: AnyText
  text?: AnyText
  picture?: string
  /** Asking again is of no use. */
  isFinal?: boolean
  children: (value: T) => ReactNode
}

/** Draws what has been loaded, and says when it could not be, or is old. "There are none" belongs inside. */
export const Loaded = observer(function Loaded<T>({of, placeholder, isFinal, children, ...failure}: LoadedProps<T>) {
  const {value, hasFailed, isLoading, load} = of
  if (value !== undefined) {
    return (
      <>
        <Outdated of={of} />
        {children(value)}
      </>
    )
  }
  if (hasFailed && !isLoading) return <Retry {...failure} onPress={isFinal ? null : load} />
  return (
    placeholder ?? (
      <View aria-busy style={styles.middle}>
        {/* Most waits are over before anything has to be shown. */}
        <Motion frames={[{opacity: 0}, {opacity: 0}, {opacity: 1}]} ms={600}>
          <OrvelLoader size={64} />
        </Motion>
      </View>
    )
  )
}) as <T>(props: LoadedProps<T>) => ReactElement

const styles = StyleSheet.create({middle: {alignItems: 'center', paddingVertical: 40}})
