import {useContext, useEffect, useState} from 'react'
import {Image, StyleSheet} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {CloseControl} from '../controls/CloseControl'
import {imageGround, NetworkImage} from '../NetworkImage'
import {useScreenSize} from '../screen'
import {rendered, type AnyText} from '@/values/records'

type DetailHeaderImageProps = {
  imageUrl: AnyText
  /** The distance to the screen's sides. */
  margin?: number
}

/** The image at the top of a coupon or promotion: as wide as the screen, as high as the image asks for. */
export function DetailHeaderImage({imageUrl, margin = 0}: DetailHeaderImageProps) {
  const width = useScreenSize().width - 2 * margin
  const [shape, setShape] = useState(4 / 3)
  useEffect(() => {
    if (!imageUrl) return
    // The browser's answers to callbacks only. Without one, the placeholder stands there.
    Image.getSize(
      rendered(imageUrl),
      (across, down) => down > 0 && setShape(across / down),
      () => {},
    )
  }, [imageUrl])
  return (
    <NetworkImage
      url={imageUrl}
      fit="contain"
      placeholder="lib/assets/img_fullscreen_placeholder.png"
      loading={imageGround}
      style={[margin ? styles.inset : styles.image, {width, height: width / shape}]}
    />
  )
}

/** Stands at the top right of the screen, below the system's bar. */
export function FloatingCloseButton({onPressed}: {onPressed: () => unknown}) {
  const top = useContext(SafeAreaInsetsContext)?.top ?? 0
  return <CloseControl on="picture" onPress={onPressed} place={{top: top + 8, right: 16}} />
}

const styles = StyleSheet.create({
  image: {borderTopLeftRadius: 24, borderTopRightRadius: 24},
  inset: {borderRadius: 18},
})
