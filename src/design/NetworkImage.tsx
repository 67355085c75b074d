import {useEffect, useState, type ReactNode} from 'react'
import {StyleSheet, View, type ImageStyle, type StyleProp} from 'react-native'
import {log} from '@/platform/log'
import {RemoteImage} from '@/platform/media/RemoteImage'
import {imageRetryMs} from './imageRetry'
import {Motion} from './motion/Motion'
import {kitDisabledFill, kitDisabledText} from './palette'
import {Picture} from './Picture'
import {rendered, type AnyText} from '@/values/records'

type NetworkImageProps = {
  url: AnyText
  /** Picture that is shown while the image loads, and while it can't be loaded. Without it, a plain background. */
  placeholder?: string
  /** Replaces the placeholder while the image loads. */
  loading?: ReactNode
  /** Replaces the placeholder when the image fails. */
  failure?: ReactNode
  /** Shown over the placeholder when the image fails. */
  caption?: ReactNode
  fit?: 'cover' | 'contain'
  /** Replaces the colour of all parts that are not transparent. */
  tint?: string
  /** Text for screen readers. */
  label?: AnyText
  style?: StyleProp<ImageStyle>
}

/** Milliseconds before the placeholder appears. Cached images load faster, so they show no flicker. */
const placeholderDelayMs = 150

/** Plain background for `loading`, where a placeholder picture would only distract for a moment. */
export const imageGround = <View style={{flex: 1, backgroundColor: kitDisabledFill}} />

/** Icon for `failure`: shows that the picture is missing, where the placeholder would look as if it were loading. */
export const brokenImage = (
  <View style={{flex: 1, alignItems: 'center', justifyContent: 'center'}}>
    <Picture name="error_circle.svg" width={24} height={24} color={kitDisabledText} />
  </View>
)

/** Shows an image from the back end, which fades in over its placeholder. */
export function NetworkImage(props: NetworkImageProps) {
  // The key resets the state for another URL, so that it starts with the placeholder again.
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
  const [failures, setFailures] = useState(0)
  const [isRequested, setIsRequested] = useState(!!url)
  const [startedAt] = useState(Date.now)
  useEffect(() => {
    if (!failures) return
    const timer = setTimeout(() => setIsRequested(true), imageRetryMs(failures))
    return () => clearTimeout(timer)
  }, [failures])
  const cover = placeholder && <Picture name={placeholder} width="100%" height="100%" fit={fit} />
  const show = () => setState(Date.now() - startedAt > placeholderDelayMs ? 'arriving' : 'shown')
  const fail = () => {
    log.debug('[NetworkImage] could not load', url)
    setState('failed')
    setIsRequested(false)
    setFailures(failures + 1)
  }
  return (
    <View role={label ? 'img' : undefined} aria-label={rendered(label)} style={[styles.frame, style]}>
      {isRequested && (
        <RemoteImage
          url={rendered(url)}
          fit={fit}
          tint={tint}
          onLoad={show}
          onError={fail}
          style={[StyleSheet.absoluteFill, (state === 'loading' || state === 'failed') && styles.hidden]}
        />
      )}
      {state === 'loading' && (
        <Motion
          frames={[{opacity: 0}, {opacity: 1}]}
          ms={100}
          delay={placeholderDelayMs}
          style={StyleSheet.absoluteFill}
        >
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
