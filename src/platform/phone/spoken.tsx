import {useImperativeHandle, useRef, type ComponentRef, type ComponentType, type ReactNode, type Ref} from 'react'
import {Platform, StyleSheet, View, type ViewProps} from 'react-native'
import {useAnnouncement} from './announce'

type Props = Pick<ViewProps, 'role' | 'aria-label' | 'aria-live' | 'accessible'> & {
  children?: ReactNode
  ref?: Ref<ComponentRef<typeof View>>
}

/** Whether browsers announce an element with these props when it appears or changes. */
export const isAnnounced = ({role, 'aria-live': live}: Props) =>
  role === 'alert' || role === 'status' || role === 'heading' || !!live

/** Returns a component that announces its texts on phones. Phones only name the roles above. */
export const announced = <P extends Props>(Component: ComponentType<P>) =>
  function Announced({ref, ...props}: P) {
    const own = useRef<ComponentRef<typeof View>>(null)
    useImperativeHandle(ref, () => own.current!, [])
    useAnnouncement(own, props)
    // Android would announce its own live regions a second time.
    return <Component {...(props as P)} aria-live={undefined} ref={own} />
  }

/** VoiceOver skips the labels of plain views, and finds nothing inside of views that are `accessible`. */
export function labelled<P extends Props>(props: P): P {
  const {role, 'aria-label': label, children} = props
  if (!label || Platform.OS !== 'ios') return props
  if (role === 'img' || role === 'progressbar') return {accessible: true, ...props}
  if (role !== 'radiogroup') return props
  const name = <View key="group-name" accessible aria-label={label} style={styles.name} />
  return {...props, children: [name, ...(Array.isArray(children) ? (children as ReactNode[]) : [children])]}
}

const styles = StyleSheet.create({name: {position: 'absolute', width: 1, height: 1}})
