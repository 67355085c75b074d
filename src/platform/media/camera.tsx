import {Camera, CameraView as PhoneCamera, type BarcodeType, type PermissionResponse} from 'expo-camera'
import {useEffect, useRef} from 'react'
import {AppState} from 'react-native'
import {log} from '../log'
import type {BarcodeFormat, CameraPermission, CameraViewProps} from './barcodes'

const types: Record<BarcodeFormat, BarcodeType> = {
  qrCode: 'qr',
  code128: 'code128',
  code39: 'code39',
  code93: 'code93',
  codabar: 'codabar',
  dataMatrix: 'datamatrix',
  ean8: 'ean8',
  ean13: 'ean13',
  itf: 'itf14',
  upca: 'upc_a',
  upce: 'upc_e',
}
const allFormats = Object.keys(types) as BarcodeFormat[]

/** Share of the zoom range for each level. Phones do not report the range itself. */
const zoomStep = 0.2

function permissionOf({granted, canAskAgain}: PermissionResponse): CameraPermission {
  if (granted) return 'granted'
  return canAskAgain ? 'denied' : 'permanentlyDenied'
}

export const getCameraPermission = async () => permissionOf(await Camera.getCameraPermissionsAsync())

export const requestCameraPermission = async () => permissionOf(await Camera.requestCameraPermissionsAsync())

/**
 * Calls `tell` when the user returns to the app, because they may have changed the permission in the settings. Returns
 * a function that stops it.
 */
export function onCameraPermission(tell: (permission: CameraPermission) => void): () => void {
  const subscription = AppState.addEventListener('change', state => {
    if (state === 'active') void getCameraPermission().then(tell)
  })
  return () => subscription.remove()
}

/** Shows the camera picture and reads the codes in it. */
export function CameraView({
  formats = allFormats,
  zoomLevel = 1,
  isOn = true,
  isReading,
  onCode,
  onReady,
  onFailed,
  style,
}: CameraViewProps) {
  const camera = useRef<PhoneCamera>(null)
  const wasOn = useRef(true)
  useEffect(() => {
    if (wasOn.current === isOn) return
    wasOn.current = isOn
    const change = isOn ? camera.current?.resumePreview() : camera.current?.pausePreview()
    change?.catch(error => log.debug('[CameraView] It could not be paused', error))
  }, [isOn])
  return (
    <PhoneCamera
      ref={camera}
      style={style}
      zoom={(zoomLevel - 1) * zoomStep}
      barcodeScannerSettings={{barcodeTypes: formats.map(format => types[format])}}
      // The listener is always set: Android restarts the camera when it is removed or added.
      onBarcodeScanned={({data}) => {
        if (isReading) onCode(data)
      }}
      onCameraReady={onReady}
      onMountError={onFailed}
    />
  )
}
