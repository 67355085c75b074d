import type {TextStyle} from 'react-native'
import {
  kitButtonBlue,
  kitDisabledFill,
  kitDisabledText,
  kitErrorRed,
  kitGreen,
  kitNavyText,
  kitPaleBlueBorder,
  kitWhite,
} from './palette'
import {kitTextStyle16MediumScaled} from './text'

type Look = {
  enabledFillColor: string
  enabledBorderColor: string
  enabledTextStyle: TextStyle
  disabledFillColor: string
  disabledBorderColor: string
  disabledTextStyle: TextStyle
  /** 0 or less draws no border. */
  borderWidth: number
  radius: number
  /** What lies under the finger; "transparent" only fades the button a little. */
  splashColor: string
}

type Replaceable =
  'enabledFillColor' | 'enabledBorderColor' | 'enabledTextStyle' | 'borderWidth' | 'radius' | 'splashColor'

export class OrvelButtonStyle {
  constructor(readonly look: Readonly<Look>) {}

  /** Getters, since the size of the label follows the screen. */
  static get primary() {
    return shaped(kitButtonBlue, kitButtonBlue, kitWhite, kitDisabledFill, kitDisabledFill)
  }

  /** The loyalty programme's main action. */
  static get highlight() {
    return shaped(kitGreen, kitGreen, kitNavyText, kitDisabledFill, kitDisabledFill).copyWith({radius: 15})
  }

  static get text() {
    return shaped('transparent', 'transparent', kitButtonBlue, 'transparent', 'transparent')
  }

  /** For what takes something away from the person. */
  static get removal() {
    return shaped('transparent', 'transparent', kitErrorRed, 'transparent', 'transparent')
  }

  static get outlined() {
    return shaped(kitWhite, kitPaleBlueBorder, kitButtonBlue, kitWhite, kitDisabledFill)
  }

  /** Changes what is given and keeps the rest; the look of a button that is off always stays. */
  copyWith(changes: Partial<Pick<Look, Replaceable>>) {
    const given = Object.fromEntries(Object.entries(changes).filter(([, value]) => value !== undefined))
    return new OrvelButtonStyle({...this.look, ...given})
  }
}

function shaped(fill: string, border: string, label: string, disabledFill: string, disabledBorder: string) {
  return new OrvelButtonStyle({
    enabledFillColor: fill,
    enabledBorderColor: border,
    enabledTextStyle: kitTextStyle16MediumScaled(label),
    disabledFillColor: disabledFill,
    disabledBorderColor: disabledBorder,
    disabledTextStyle: kitTextStyle16MediumScaled(kitDisabledText),
    borderWidth: 1,
    radius: 32,
    splashColor: 'transparent',
  })
}
