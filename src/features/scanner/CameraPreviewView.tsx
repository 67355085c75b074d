import {useIsFocused} from '@react-navigation/native'
import {observer} from 'mobx-react-lite'
import {StyleSheet} from 'react-native'
import {CameraView} from '../../platform/media/camera'
import type {ScannerController} from './ScannerController'

/** The live picture. It rests while something lies over the scanner, like the sheet for a typed code. */
export const CameraPreviewView = observer(function CameraPreviewView({controller}: {controller: ScannerController}) {
  const isFocused = useIsFocused()
  const {options, camera, inputLocked} = controller
  return (
    <CameraView
      formats={options.formats}
      zoomLevel={options.zoomLevel}
      isOn={isFocused}
      isReading={camera === 'ready' && isFocused && !inputLocked}
      onCode={controller.debounceScannedCode}
      onReady={controller.onCameraReady}
      onFailed={controller.onCameraFailed}
      style={StyleSheet.absoluteFill}
    />
  )
})
