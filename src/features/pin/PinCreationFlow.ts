import {makeAutoObservable} from 'mobx'
import {afterKey, lastDotMs} from './typing'

type PinPadConfig = {
  title: string
  subtitle?: string
  icon: string
  /** Advice, up to two lines. */
  hints?: string[]
  error?: string
}

/** Texts and rules for choosing a new PIN, which is typed twice. */
export type PinCreation = {
  pinLength: 4 | 6
  create: PinPadConfig
  repeat: PinPadConfig
  /** Replaces `create` after two different entries. */
  mismatch: PinPadConfig
  /** The error is shown again when all digits have been deleted. */
  errorReturns?: boolean
  /** Shows "Olvidé mi PIN" and the biometric key as disabled. */
  hasIdleKeys?: boolean
  onMoment?: (moment: 'create' | 'repeat' | 'mismatch' | 'equal' | 'cancel') => void
}

export class PinCreationFlow {
  entered = ''
  step: 'create' | 'repeat' | 'mismatch' = 'create'
  errorText: string
  private first = ''

  constructor(
    readonly creation: PinCreation,
    error: string,
    private onChosen: (pin: string) => void,
  ) {
    this.errorText = error
    makeAutoObservable(this, {creation: false}, {autoBind: true})
  }

  get page(): PinPadConfig {
    return this.creation[this.step]
  }

  onKey(key: string) {
    const {pinLength, errorReturns} = this.creation
    const hasNothingToDelete = key === '<' && !this.entered
    if (this.entered.length === pinLength || hasNothingToDelete) return
    this.entered = afterKey(this.entered, key)
    if (!errorReturns) this.errorText = ''
    if (this.entered.length === pinLength) setTimeout(this.finish, lastDotMs)
  }

  private finish() {
    if (this.step !== 'repeat') {
      this.first = this.entered
      this.goTo('repeat')
    } else if (this.entered === this.first) {
      this.onChosen(this.entered)
    } else {
      this.goTo('mismatch')
    }
  }

  private goTo(step: 'repeat' | 'mismatch') {
    this.step = step
    this.entered = ''
    this.errorText = this.page.error ?? ''
    this.creation.onMoment?.(step)
  }
}
