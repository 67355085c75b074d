/*
 * Fills the camera's place with a short explanation and one action when there is no picture to
 * show. The two exported views differ in their texts and in the callback they pass on;
 * `CameraHelp` does the layout and the press handling for both.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {appTextStyle, scaledDimension, scaledSpace} from '@/design/text'
import {useBusyGuard} from '@/design/useBusyGuard'

/**
 * The scanner passes `requestCameraAccess` here, and shows this view once the permission is known
 * and isn't 'granted'.
 */
export function CameraPermissionView({onAllow}: {onAllow: () => unknown}) {
  return (
    <CameraHelp
      text="Ups! No tenemos permiso para poder utilizar tu cámara. Permite el acceso y comienza a escanear los códigos app Orvel."
      action="Permitir acceso a la cámara"
      onPress={onAllow}
    />
  )
}

/** Shown when there is no camera, or when another app uses it. */
export function CameraFailedView({onRetry}: {onRetry: () => unknown}) {
  // Here the permission is already granted, so the action starts the camera again instead of
  // asking for access.
  return <CameraHelp text="¡Ups! No pudimos abrir tu cámara." action="Intentar nuevamente" onPress={onRetry} />
}

/**
 * Has no state of its own, and leaves it to the parent to replace it when the action succeeds.
 */
function CameraHelp({text, action, onPress}: {text: string; action: string; onPress: () => unknown}) {
  // `Tap` gets the guarded handler, not `onPress` itself.
  const press = useBusyGuard(onPress)
  return (
    <View style={styles.view}>
      <Heading size={14} color={kitWhite}>
        ¡Necesitamos tu ayuda!
      </Heading>
      {scaledDimension(1)}
      <Text style={appTextStyle(kitWhite, 400, 14)}>{text}</Text>
      {scaledDimension(2)}
      <Tap onPress={press} reach={12} style={styles.action}>
        <Text style={appTextStyle(kitWhite, 700, 14)}>{action}</Text>
        {scaledSpace(0.2)}
        <Picture name="chevron_right.svg" width={15} height={15} color={kitWhite} />
      </Tap>
    </View>
  )
}

/**
 * `alignSelf` moves the action to the right edge, while the heading and the text keep to the left.
 */
const styles = StyleSheet.create({
  view: {paddingHorizontal: 15},
  action: {flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-end'},
})
