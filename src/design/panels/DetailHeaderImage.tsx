import {useContext, useEffect, useState} from 'react'
import {Image, StyleSheet, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {imageGround, NetworkImage} from '../NetworkImage'
import {Picture} from '../Picture'
import {kitWhite} from '../palette'
import {useScreenSize} from '../screen'
import {Tap} from '../Tap'

type DetailHeaderImageProps = {
  imageUrl: string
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
      imageUrl,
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
  return (
    <View style={[styles.corner, {top}]}>
      <Tap onPress={onPressed} label="Cerrar" style={styles.close}>
        <Picture name="lib/assets/close_icon.png" width={24} height={24} />
      </Tap>
    </View>
  )
}

const styles = StyleSheet.create({
  image: {borderTopLeftRadius: 24, borderTopRightRadius: 24},
  inset: {borderRadius: 18},
  corner: {position: 'absolute', right: 0},
  close: {
    width: 48,
    height: 48,
    margin: 8,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: kitWhite,
    boxShadow: '0 4px 10px #0C122D33',
  },
})
