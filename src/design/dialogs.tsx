/*
 * Builds the app's dialogs, which all share one layout. Alerts and messages only adapt their
 * options and pass them to `showConfirm`, which puts the content on a card and hands it to `ask`.
 * The returned promise settles when the dialog is closed, so callers can either await the choice
 * or pass actions for the buttons.
 */
import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {DialogPrimaryAction, DialogTextAction, type ButtonStyleOverrides} from './overlays/DialogActionButton'
import {DialogCard} from './overlays/DialogCard'
import {DialogCloseButton, DialogImage, DialogMessage, DialogTitle} from './overlays/dialogParts'
import {ask} from './questions'
import type {AlertType} from '@/values/enumerations'
import type {AnyText} from '@/values/records'

/** The button that closed the dialog. The result is `undefined` for the close button and the system's back. */
type DialogChoice = 'primary' | 'secondary'

export type ConfirmModalOptions = {
  primaryLabel: string
  title?: AnyText
  message?: AnyText
  /** Shown if there is no message. */
  picture?: ReactNode
  topControl?: ReactNode
  showCloseButton?: boolean
  /**
   * Belongs to the close button alone. It doesn't run without `showCloseButton`, nor when the
   * system's back closes the dialog.
   */
  onClose?: () => unknown
  onPrimary?: () => unknown
  secondaryLabel?: string
  onSecondary?: () => unknown
  primaryStyle?: ButtonStyleOverrides
  secondaryStyle?: ButtonStyleOverrides
}

/**
 * Has no close button and no picture of its own, as the icon follows from `kind`.
 */
export type AppAlertModalOptions = {
  title?: AnyText
  message?: AnyText
  primaryLabel?: string
  onPrimary?: () => unknown
  secondaryLabel?: string
  onSecondary?: () => unknown
  /**
   * Counts as a success when left out, so errors must name their kind.
   */
  kind?: AlertType
}

type MessageDialogOptions = {
  title?: AnyText
  message: AnyText
  primaryLabel?: string
  onPrimary?: () => unknown
  secondaryLabel?: string
  onSecondary?: () => unknown
  showCloseButton?: boolean
  onClose?: () => unknown
  image?: ReactNode
}

/**
 * The record type demands an entry for each alert type, so a new type won't compile until its icon
 * is decided here. `undefined` means that the dialog has no icon.
 */
const alertIcons: Record<AlertType, string | undefined> = {
  success: 'lib/assets/check_circle_3.svg',
  error: 'lib/assets/error.svg',
  info: 'lib/assets/alert_triangle.svg',
  prompt: undefined,
}

/** Asks the user for a decision. Each button closes the dialog first and then runs its action. */
export function showConfirm(options: ConfirmModalOptions): Promise<DialogChoice | undefined> {
  // `answer` settles the promise. The card gets it as its close handler, while the content gets
  // only the options.
  return ask<DialogChoice>(answer => (
    <DialogCard onClose={answer}>
      <ModalContent {...options} />
    </DialogCard>
  )).answered
}

/** Shows the result of an action. */
export function showAlert({kind = 'success', ...options}: AppAlertModalOptions): Promise<DialogChoice | undefined> {
  const icon = alertIcons[kind]
  // The options are spread after the default label, so a label from the caller wins.
  return showConfirm({primaryLabel: '', ...options, topControl: icon && <DialogImage asset={icon} />})
}

/** Shows an error whose reason is unknown, and asks the user to try again. */
export const showUnexpectedError = ({primaryLabel = 'Entendido'} = {}) =>
  showAlert({
    kind: 'error',
    title: 'Tuvimos un problema',
    message: 'Error inesperado, compruebe su conexión a internet',
    primaryLabel,
  })

/** Shows a message without an icon. `image` adds one. */
export function showMessage({image, ...options}: MessageDialogOptions): Promise<DialogChoice | undefined> {
  // The image takes the place above the title where alerts have their icon.
  return showConfirm({primaryLabel: '', ...options, topControl: image})
}

/**
 * Lays out the parts from top to bottom, with the secondary button above the primary one. A part
 * without content is left out, and so is a button whose label is empty. A message takes precedence
 * over `picture`; with neither, a gap keeps the title and buttons apart. Another gap fills in for
 * the close button when it isn't shown.
 */
function ModalContent(options: ConfirmModalOptions) {
  const {title, message, picture, secondaryLabel, primaryLabel} = options
  return (
    <View style={styles.content}>
      {options.showCloseButton ? <DialogCloseButton onClose={options.onClose} /> : <View style={styles.gap} />}
      <View style={styles.column}>
        {options.topControl && <View style={styles.picture}>{options.topControl}</View>}
        {!!title && <DialogTitle text={title} />}
        {message ? <DialogMessage text={message} isFirst={!title} /> : (picture ?? <View style={styles.gap} />)}
        {!!secondaryLabel && (
          <DialogTextAction
            label={secondaryLabel}
            answer="secondary"
            onPressed={options.onSecondary}
            overrides={options.secondaryStyle}
            margin={styles.secondary}
          />
        )}
        {!!primaryLabel && (
          <DialogPrimaryAction
            label={primaryLabel}
            answer="primary"
            onPressed={options.onPrimary}
            overrides={options.primaryStyle}
          />
        )}
      </View>
    </View>
  )
}

/**
 * The right padding is only 12, so that the close button can sit nearer to the edge. The column
 * adds a margin of 12, which makes 24 on the right, the same as on the left.
 */
const styles = StyleSheet.create({
  content: {paddingLeft: 24, paddingTop: 12, paddingRight: 12, paddingBottom: 32},
  column: {marginRight: 12},
  gap: {height: 32},
  picture: {alignItems: 'center', marginBottom: 12},
  secondary: {marginBottom: 12},
})
