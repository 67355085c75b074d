import {useContext, useEffect, useState} from 'react'
import {Image, StyleSheet, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {NetworkImage} from './NetworkImage'
import {Picture} from './Picture'
import {useScreenSize} from './screen'
import {Tap} from './Tap'

/** The image at the top of a coupon or promotion: as wide as the screen, as high as the image asks for. */
export function DetailHeaderImage({imageUrl}: {imageUrl: string}) {
  const {width} = useScreenSize()
  const [shape, setShape] = useState(4 / 3)
  useEffect(() => {
    if (!imageUrl) return
    Image.getSize(imageUrl).then(
      size => size.height > 0 && setShape(size.width / size.height),
      // The placeholder stands there instead.
      () => {},
    )
  }, [imageUrl])
  return (
    <NetworkImage
      url={imageUrl}
      fit="contain"
      placeholder="lib/assets/img_fullscreen_placeholder.png"
      style={[styles.image, {width, height: width / shape}]}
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
  corner: {position: 'absolute', right: 0},
  close: {
    width: 48,
    height: 48,
    margin: 8,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: '#FFFFFF',
    boxShadow: '0 4px 10px #0C122D33',
  },
})
