import {useIsFocused} from '@react-navigation/native'
import {observer} from 'mobx-react-lite'
import {useEffect} from 'react'
import {StyleSheet} from 'react-native'
import {CameraView} from '@/platform/media/camera'
import type {ScannerController} from './ScannerController'

/**
 * The camera's picture. Codes are not read while another page covers the scanner, and the camera is off while a code is
 * typed.
 */
export const CameraPreviewView = observer(function CameraPreviewView({controller}: {controller: ScannerController}) {
  const isFocused = useIsFocused()
  const {options, camera, inputLocked, manualSheetOpen, holdLastCode} = controller
  const isReading = camera === 'ready' && isFocused && !inputLocked
  useEffect(() => {
    if (isReading) holdLastCode()
  }, [isReading, holdLastCode])
  return (
    <CameraView
      formats={options.formats}
      zoomLevel={options.zoomLevel}
      isOn={!manualSheetOpen}
      isReading={isReading}
      onCode={controller.debounceScannedCode}
      onReady={controller.onCameraReady}
      onFailed={controller.onCameraFailed}
      style={StyleSheet.absoluteFill}
    />
  )
})
