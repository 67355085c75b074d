/*
 * Runs the manual way into the scanner, from the sheet to the handling of the typed code.
 * `openManualEntry` waits for the controller, marks the sheet as open, asks for a code and passes
 * it to `handleScannedCode`, the controller's own handler. The sheet itself keeps no text; it
 * times the keyboard and answers with a code or with nothing.
 */
import {when} from 'mobx'
import {observer} from 'mobx-react-lite'
import {useEffect, useRef} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {ManualEntryAnimation} from '@/design/motion/KitAnimation'
import {kitNavyText} from '@/design/palette'
import {ask} from '@/design/questions'
import {heightFactor, useScreenSize} from '@/design/screen'
import {Sheet} from '@/design/Sheet'
import {Tap} from '@/design/Tap'
import type {TextFieldHandle} from '@/design/TextField'
import {regularTextStyle, scaledSpace} from '@/design/text'
import {useKeyboardHeight} from '@/design/fields/useKeyboardHeight'
import {sendEventPair, type AnalyticsEventPair} from '@/platform/analytics'
import {ManualCodeEntryForm} from './ManualCodeEntryForm'
import {ManualEntryToggleRow} from './ManualEntryToggleRow'
import type {ScannerController} from './ScannerController'

/** Milliseconds in which the sheet and then the keyboard slide in or out. */
const slideMs = 500

/** Lets the user type the text below the QR code, which counts like a scanned one. */
export async function openManualEntry(controller: ScannerController): Promise<void> {
  const {manualEntryEvent, analyticsEvent} = controller.options
  // Lets the start finish first, which includes the question for the camera permission.
  await when(() => !controller.isStarting)
  // Checked after the wait, because the scanner may have been closed or may have taken a code in
  // the meantime.
  if (controller.inputLocked || controller.isClosed) return
  if (manualEntryEvent) sendEventPair(manualEntryEvent)
  // Turns the camera off through `CameraPreviewView`, and has to be undone whichever way the sheet
  // ends.
  controller.setManualSheetOpen(true)
  const code = await ask<string>(answer => <ManualEntrySheet controller={controller} onAnswer={answer} />, 'sheet')
    .answered
  // Comes before the check for a code, so the camera also returns after a cancelled entry.
  controller.setManualSheetOpen(false)
  if (!code) return
  // Sent before the code is handled, so the event doesn't depend on the outcome.
  if (analyticsEvent) sendEventPair(withCode(analyticsEvent, code))
  await controller.handleScannedCode(code)
}

/**
 * Returns copies, so the events in the scanner's options don't collect codes from earlier entries.
 * The code is put in last and wins over a property of the same name. An event that isn't set stays
 * unset.
 */
function withCode({amplitude, firebase}: AnalyticsEventPair, codigo_manual: string): AnalyticsEventPair {
  return {
    amplitude: amplitude && {...amplitude, eventProperties: {...amplitude.eventProperties, codigo_manual}},
    firebase: firebase && {...firebase, parameters: {...firebase.parameters, codigo_manual}},
  }
}

type ManualEntrySheetProps = {controller: ScannerController; onAnswer: (code?: string) => void}

const ManualEntrySheet = observer(function ManualEntrySheet({controller, onAnswer}: ManualEntrySheetProps) {
  const {height, width} = useScreenSize()
  const field = useRef<TextFieldHandle>(null)
  const keyboard = useKeyboardHeight()
  // Focusing waits until the sheet has slid in, so that the two movements follow each other. The
  // cleanup stops the timer if the sheet goes away within those 500 ms.
  useEffect(() => {
    const timer = setTimeout(() => field.current?.focus(), slideMs)
    return () => clearTimeout(timer)
  }, [])

  // Used by the row at the top. The keyboard leaves first: while it has a height the answer waits
  // 500 ms, otherwise it comes at the next timer turn. The timer passes no argument, so the answer
  // carries no code and counts as cancelled.
  const close = () => {
    field.current?.blur()
    setTimeout(onAnswer, keyboard ? slideMs : 0)
  }

  const {manualEntryIcon, manualEntryText, manualEntryView} = controller.options
  // The two heights add up to the screen: of 700 points, 100 stay free above and the sheet takes
  // at least 600.
  return (
    <Sheet onClose={onAnswer} radius={30} above={height / 7} style={{minHeight: (height * 6) / 7}}>
      <Tap onPress={close} expanded style={styles.toggle}>
        <ManualEntryToggleRow expanded active />
      </Tap>
      <View style={[styles.row, {padding: 20 * heightFactor()}]}>
        {manualEntryIcon ?? <ManualEntryAnimation />}
        {scaledSpace(0.3)}
        <View style={{width: width * 0.56}}>
          {manualEntryView ?? (
            <Text style={regularTextStyle({color: kitNavyText})}>
              {manualEntryText ?? 'Introduce los caracteres cercanos al código QR para continuar'}
            </Text>
          )}
        </View>
      </View>
      <ManualCodeEntryForm controller={controller} field={field} onContinue={onAnswer} />
    </Sheet>
  )
})

const styles = StyleSheet.create({
  toggle: {marginHorizontal: 20, minHeight: 56, justifyContent: 'center'},
  row: {flexDirection: 'row', alignItems: 'center'},
})
