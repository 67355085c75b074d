import {View} from 'react-native'
import {OrvelButton} from './OrvelButton'
import {OrvelButtonStyle} from './OrvelButtonStyle'

type ButtonPairProps = {
  /** Label of the main button, which is the lower one on every page. */
  main: string
  /** Null disables the button. */
  onMain: (() => unknown) | null
  other?: string | false
  onOther: () => unknown
}

/** The main button of a page, with another action above it. */
export const ButtonPair = ({main, onMain, other, onOther}: ButtonPairProps) => (
  <View style={{rowGap: 12}}>
    {!!other && <OrvelButton label={other} wide style={OrvelButtonStyle.outlined} onPressed={onOther} />}
    <OrvelButton label={main} wide onPressed={onMain} />
  </View>
)
