import {useState, type ReactNode} from 'react'
import {StyleSheet, View, type ImageStyle, type StyleProp} from 'react-native'
import {log} from '@/platform/log'
import {RemoteImage} from '@/platform/media/RemoteImage'
import {Motion} from './motion/Motion'
import {kitDisabledFill, kitDisabledText} from './palette'
import {Picture} from './Picture'
import {rendered, type AnyText} from '@/values/records'

type NetworkImageProps = {
  url: AnyText
  /** The picture that stands there while the image loads, and for good when it fails. Without one, a plain ground. */
  placeholder?: string
  /** In place of the picture: anything else to show until then. */
  loading?: ReactNode
  /** In place of the placeholder when the image does not come. */
  failure?: ReactNode
  /** What is said over the placeholder when the image does not come. */
  caption?: ReactNode
  fit?: 'cover' | 'contain'
  /** Every part that is not transparent takes this colour. */
  tint?: string
  /** What it says to people who cannot see it. */
  label?: AnyText
  style?: StyleProp<ImageStyle>
}

/** Images that the phone still knows come sooner: nothing flickers before them. */
const briefly = 150

/** To show until then where a picture that soon goes again would only disturb. */
export const imageGround = <View style={{flex: 1, backgroundColor: kitDisabledFill}} />

/** Says that a picture is missing, where its placeholder would promise one. */
export const brokenImage = (
  <View style={{flex: 1, alignItems: 'center', justifyContent: 'center'}}>
    <Picture name="error_circle.svg" width={24} height={24} color={kitDisabledText} />
  </View>
)

/** An image from the back end; it fades in over its placeholder. */
export function NetworkImage(props: NetworkImageProps) {
  // Another address is another image, which begins with its placeholder again.
  return <LoadingImage key={rendered(props.url)} {...props} />
}

function LoadingImage({
  url,
  placeholder,
  loading,
  failure,
  caption,
  fit = 'cover',
  tint,
  label,
  style,
}: NetworkImageProps) {
  const [state, setState] = useState<'loading' | 'arriving' | 'shown' | 'failed'>(url ? 'loading' : 'failed')
  const [startedAt] = useState(Date.now)
  const cover = placeholder && <Picture name={placeholder} width="100%" height="100%" fit={fit} />
  const show = () => setState(Date.now() - startedAt > briefly ? 'arriving' : 'shown')
  const fail = () => {
    log.debug('[NetworkImage] could not load', url)
    setState('failed')
  }
  return (
    <View role={label ? 'img' : undefined} aria-label={rendered(label)} style={[styles.frame, style]}>
      {state !== 'failed' && (
        <RemoteImage
          url={rendered(url)}
          fit={fit}
          tint={tint}
          onLoad={show}
          onError={fail}
          style={[StyleSheet.absoluteFill, state === 'loading' && styles.hidden]}
        />
      )}
      {state === 'loading' && (
        <Motion frames={[{opacity: 0}, {opacity: 1}]} ms={100} delay={briefly} style={StyleSheet.absoluteFill}>
          {loading ?? cover}
        </Motion>
      )}
      {state === 'arriving' && (
        <Motion frames={[{opacity: 1}, {opacity: 0}]} ms={300} style={StyleSheet.absoluteFill}>
          {loading ?? cover}
        </Motion>
      )}
      {state === 'failed' && (
        <View style={StyleSheet.absoluteFill}>
          {failure ?? cover ?? imageGround}
          {caption}
        </View>
      )}
    </View>
  )
}

const styles = StyleSheet.create({frame: {overflow: 'hidden'}, hidden: {opacity: 0}})
