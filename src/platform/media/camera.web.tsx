import {BarcodeDetector, prepareZXingModule, purgeZXingModule} from 'barcode-detector/ponyfill'
import {useEffect, useRef, useState} from 'react'
import {View} from 'react-native'
import readerWasm from 'zxing-wasm/reader/zxing_reader.wasm?url'
import type {BarcodeFormat, CameraPermission, CameraViewProps} from './barcodes'
import {log} from '../log'
import {keepScreenOn} from '../phone/keepAwake'
import {useEffectEvent} from '../useEffectEvent'

const names = {
  qrCode: 'qr_code',
  code128: 'code_128',
  code39: 'code_39',
  code93: 'code_93',
  codabar: 'codabar',
  dataMatrix: 'data_matrix',
  ean8: 'ean_8',
  ean13: 'ean_13',
  itf: 'itf',
  upca: 'upc_a',
  upce: 'upc_e',
} as const
const allFormats = Object.keys(names) as BarcodeFormat[]

const pauseMs = 200

export async function getCameraPermission(): Promise<CameraPermission> {
  const state = (await permissionStatus())?.state
  if (state === 'granted') return 'granted'
  return state === 'denied' ? 'permanentlyDenied' : 'denied'
}

/** Some browsers report no status before the camera has been requested. */
const permissionStatus = () => navigator.permissions?.query({name: 'camera' as PermissionName}).catch(() => undefined)

export async function requestCameraPermission(): Promise<CameraPermission> {
  try {
    keepPermissionStream(await openCamera())
  } catch (error) {
    if (error instanceof DOMException && error.name === 'NotAllowedError') return 'permanentlyDenied'
    // Other errors are not about the permission: `CameraView` reports that there is no camera, or that another program
    // uses it.
  }
  return 'granted'
}

/** Calls `tell` when the user changes the permission in the browser. Returns a function that stops it. */
export function onCameraPermission(tell: (permission: CameraPermission) => void): () => void {
  const listening = new AbortController()
  void permissionStatus()?.then(status =>
    status?.addEventListener('change', () => void getCameraPermission().then(tell), {signal: listening.signal}),
  )
  return () => listening.abort()
}

/**
 * The stream that was opened to request the permission. `CameraView` uses it, because some browsers prompt again for a
 * second one.
 */
let permissionStream: MediaStream | undefined

function keepPermissionStream(stream: MediaStream) {
  permissionStream = stream
  setTimeout(() => {
    if (permissionStream === stream) stop(takePermissionStream())
  }, 1000)
}

function takePermissionStream() {
  const stream = permissionStream
  permissionStream = undefined
  return stream
}

function openCamera() {
  // Safari only keeps the screen on for a page that has first asked for it within seconds of a touch. The page of a pump
  // opens later, when the camera has found the code.
  keepScreenOn()()
  const video = {facingMode: 'environment', width: {ideal: 1280}, height: {ideal: 720}}
  return navigator.mediaDevices.getUserMedia({video})
}

function stop(stream: MediaStream | undefined) {
  for (const track of stream?.getTracks() ?? []) track.stop()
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
  const video = useRef<HTMLVideoElement>(null)
  const reader = useRef<BarcodeDetector>(undefined)
  const [isMirrored, setIsMirrored] = useState(false)

  const load = useEffectEvent(async () => {
    reader.current = await loadReader(formats)
  })
  const show = useEffectEvent(async (stream: MediaStream) => {
    const [track] = stream.getVideoTracks()
    // A webcam faces the user, who expects a mirror image.
    setIsMirrored(track?.getSettings().facingMode !== 'environment')
    zoom(track, zoomLevel)
    video.current!.srcObject = stream
    await video.current!.play()
  })
  const ready = useEffectEvent(onReady)
  const fail = useEffectEvent(onFailed)

  useEffect(() => {
    if (!isOn) return
    let isGone = false
    const opening = (async () => takePermissionStream() ?? (await openCamera()))()
    // The browser may take the camera away while the phone sleeps or another app uses it. The picture then stands still.
    const watchFor = (stream: MediaStream) =>
      stream
        .getVideoTracks()[0]
        ?.addEventListener('ended', () => isGone || fail(new Error('The camera was taken away')))
    opening.then(watchFor, () => {})
    const giveUp = (error: unknown) => isGone || fail(error)
    // The user can type a code while the reader is still being downloaded.
    opening.then(stream => (isGone ? undefined : show(stream))).then(() => isGone || ready(), giveUp)
    load().catch(giveUp)
    return () => {
      isGone = true
      opening.then(stop, () => {})
    }
  }, [isOn])

  const read = useEffectEvent(async () => {
    const codes = await reader.current?.detect(video.current!)
    const found = codes?.find(({rawValue}) => rawValue.trim())
    // The reader adds a 0 to the 12 digits of a UPC-A, which makes them an EAN-13.
    return found?.format === 'ean_13' ? found.rawValue.replace(/^0/, '') : found?.rawValue
  })
  const tell = useEffectEvent(onCode)

  useEffect(() => {
    if (!isReading) return
    let timer: ReturnType<typeof setTimeout>
    let isOver = false
    const look = async () => {
      const code = await read().catch(error => log.error('[CameraView] The picture could not be read', error))
      if (isOver) return
      if (code) tell(code)
      timer = setTimeout(look, pauseMs)
    }
    void look()
    return () => {
      isOver = true
      clearTimeout(timer)
    }
  }, [isReading])

  return (
    <View style={style}>
      <video
        ref={video}
        muted
        playsInline
        style={{width: '100%', height: '100%', objectFit: 'cover', transform: isMirrored ? 'scaleX(-1)' : undefined}}
      />
    </View>
  )
}

// By default the library loads this file from an external server.
const overrides = {locateFile: () => readerWasm}

async function loadReader(formats: BarcodeFormat[]) {
  try {
    await prepareZXingModule({overrides, fireImmediately: true})
  } catch (error) {
    // Clears the failed download, so that the next attempt fetches the file again.
    purgeZXingModule()
    throw error
  }
  return new BarcodeDetector({formats: formats.map(format => names[format])})
}

type Zoom = {zoom?: {max: number}}

function zoom(track: MediaStreamTrack | undefined, level: number) {
  const range = (track?.getCapabilities?.() as Zoom | undefined)?.zoom
  if (!track || !range || level === 1) return
  const wanted = {zoom: Math.min(level, range.max)} as MediaTrackConstraintSet
  track.applyConstraints({advanced: [wanted]}).catch(error => log.debug('[CameraView] No zoom', error))
}
