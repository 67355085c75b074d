import {useContext, useEffect, useState} from 'react'
import {Image, StyleSheet} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {CloseControl} from '../controls/CloseControl'
import {imageGround, NetworkImage} from '../NetworkImage'
import {useScreenSize} from '../screen'
import {rendered, type AnyText} from '@/values/records'

type DetailHeaderImageProps = {
  imageUrl: AnyText
  /** Distance to the sides of the screen. */
  margin?: number
}

/** The image at the top of a coupon or promotion, with the width of the screen and its own proportions. */
export function DetailHeaderImage({imageUrl, margin = 0}: DetailHeaderImageProps) {
  const width = useScreenSize().width - 2 * margin
  const [shape, setShape] = useState(4 / 3)
  useEffect(() => {
    if (!imageUrl) return
    // React Native Web only supports callbacks here. On failure the default proportions stay.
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

/** A close button at the top right of the screen, below the status bar. */
export function FloatingCloseButton({onPressed}: {onPressed: () => unknown}) {
  const top = useContext(SafeAreaInsetsContext)?.top ?? 0
  return <CloseControl on="picture" onPress={onPressed} place={{top: top + 8, right: 16}} />
}

const styles = StyleSheet.create({
  image: {borderTopLeftRadius: 24, borderTopRightRadius: 24},
  inset: {borderRadius: 18},
})
