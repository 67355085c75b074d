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
  /** 0 or less means no border. */
  borderWidth: number
  radius: number
  /** Background while the button is pressed. With "transparent" the button only fades a little. */
  splashColor: string
}

type Replaceable =
  'enabledFillColor' | 'enabledBorderColor' | 'enabledTextStyle' | 'borderWidth' | 'radius' | 'splashColor'

export class OrvelButtonStyle {
  constructor(readonly look: Readonly<Look>) {}

  /** Getters, because the font size of the label depends on the screen. */
  static get primary() {
    return shaped(kitButtonBlue, kitButtonBlue, kitWhite, kitDisabledFill, kitDisabledFill)
  }

  /** The main action of the loyalty programme. */
  static get highlight() {
    return shaped(kitGreen, kitGreen, kitNavyText, kitDisabledFill, kitDisabledFill).copyWith({radius: 15})
  }

  static get text() {
    return shaped('transparent', 'transparent', kitButtonBlue, 'transparent', 'transparent')
  }

  /** For actions that delete something. */
  static get removal() {
    return shaped('transparent', 'transparent', kitErrorRed, 'transparent', 'transparent')
  }

  static get outlined() {
    return shaped(kitWhite, kitPaleBlueBorder, kitButtonBlue, kitWhite, kitDisabledFill)
  }

  /** Returns a copy with these changes. The style of a disabled button always stays the same. */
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
