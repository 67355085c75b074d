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
  /** Shown until the first response. Without it, the loading indicator. */
  placeholder?: ReactNode
  /** Texts and picture of `Retry`, when there is no value. */
  title?: AnyText
  text?: AnyText
  picture?: string
  children: (value: T) => ReactNode
}

/** Renders a loaded value, and shows when it is old or could not be loaded. Put texts for an empty list inside. */
export const Loaded = observer(function Loaded<T>({of, placeholder, children, ...failure}: LoadedProps<T>) {
  const {value, hasFailed, isLoading, load} = of
  if (value !== undefined) {
    return (
      <>
        <Outdated of={of} />
        {children(value)}
      </>
    )
  }
  if (hasFailed && !isLoading) return <Retry {...failure} onPress={load} />
  return (
    placeholder ?? (
      <View aria-busy style={styles.middle}>
        {/* Most requests end before the indicator has to appear. */}
        <Motion frames={[{opacity: 0}, {opacity: 0}, {opacity: 1}]} ms={600}>
          <OrvelLoader size={64} />
        </Motion>
      </View>
    )
  )
}) as <T>(props: LoadedProps<T>) => ReactElement

const styles = StyleSheet.create({middle: {alignItems: 'center', paddingVertical: 40}})
