/*
 * Shows the scanner as a page that resolves to a code, or to undefined when it is left without
 * one. One `ScannerController` lives as long as the page and holds the permission, the camera's
 * state and the input lock. The screen starts and stops it, and picks the preview, the failure
 * view or the permission view from its state. Typed codes join the same controller through
 * `openManualEntry`.
 */
import {observer} from 'mobx-react-lite'
import {useContext, useEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {PageName} from '@/design/notices/PageName'
import {BackGuard} from '@/design/overlays/BackGuard'
import {LightStatusBar} from '@/design/overlays/LightStatusBar'
import {kitBlack} from '@/design/palette'
import {ask} from '@/design/questions'
import {useBusyGuard} from '@/design/useBusyGuard'
import {CameraFailedView, CameraPermissionView} from './CameraPermissionView'
import {CameraPreviewView} from './CameraPreviewView'
import {openManualEntry} from './ManualEntrySheet'
import {ScannerBackChip} from './ScannerBackChip'
import {ScannerController} from './ScannerController'
import {ScannerInstructionPanel} from './ScannerInstructionPanel'
import type {ScannerOptions} from './ScannerOptions'

/**
 * With `onCode` in the options, codes go there and the page stays open instead of answering with
 * the first one.
 */
export const showScanner = (options: ScannerOptions): Promise<string | undefined> =>
  ask<string>(answer => <QrScannerScreen options={options} onAnswer={answer} />, 'page').answered

type QrScannerScreenProps = {options: ScannerOptions; onAnswer: (code?: string) => void}

/** Reads codes with the camera, or lets the user type them. */
const QrScannerScreen = observer(function QrScannerScreen({options, onAnswer}: QrScannerScreenProps) {
  // Created once by the state initializer. The controller therefore keeps the options and the
  // callback of the first render, while the screen itself reads the current ones.
  const [controller] = useState(() => new ScannerController(options, onAnswer))
  // The context is null without a provider; the chip then sits 15 points from the top.
  const top = useContext(SafeAreaInsetsContext)?.top ?? 0
  // The start isn't awaited, because an effect must return its cleanup function and not a promise.
  // `stopScanning` is returned without its object, so it must work detached.
  useEffect(() => {
    void controller.startScanning()
    return controller.stopScanning
  }, [controller])

  const type = useBusyGuard(() => openManualEntry(controller))
  const {permissionState, camera, inputLocked, close} = controller
  // Leaving these out means yes: the back chip shows and going back is allowed.
  const {appBar, showCloseButton = true, canPop = true} = options
  // Until the permission is known, `permissionState` is empty and neither the preview nor a help
  // view shows, so the request for access doesn't flash up at the start.
  const isAllowed = permissionState === 'granted'
  // The empty handler of `BackGuard` swallows the back action while a code is being handled or
  // where the page must not be left. The chip and the manual entry lose their handlers under the
  // same lock. The overlay goes with a working camera unless `overlayStays` keeps it.
  return (
    <View style={styles.screen}>
      <LightStatusBar />
      <PageName text="Escanear código" />
      {(!canPop || inputLocked) && <BackGuard onBack={() => {}} />}
      {appBar}
      <View style={styles.camera}>
        {isAllowed && camera !== 'failed' && <CameraPreviewView controller={controller} />}
        {isAllowed && camera === 'failed' && <CameraFailedView onRetry={controller.startCamera} />}
        {permissionState && !isAllowed && <CameraPermissionView onAllow={controller.requestCameraAccess} />}
        {((isAllowed && camera !== 'failed') || options.overlayStays) && options.overlayBuilder?.(inputLocked, close)}
        {!appBar && showCloseButton && (
          <View style={[styles.back, {top: top + 15}]}>
            <ScannerBackChip onPress={inputLocked ? undefined : close} />
          </View>
        )}
      </View>
      <ScannerInstructionPanel
        title={options.instructionText}
        subtitle={options.manualHintText}
        customText={options.customText}
        header={options.header}
        showManualEntry={options.showManualEntry ?? true}
        onManualEntry={inputLocked ? undefined : type}
        bottomView={options.bottomContent}
      />
    </View>
  )
})

const styles = StyleSheet.create({
  screen: {flex: 1, backgroundColor: kitBlack},
  // The picture continues behind the panel's round corners.
  camera: {flex: 1, marginBottom: -20, justifyContent: 'center'},
  back: {position: 'absolute', left: 15},
})
