import {View} from 'react-native'
import {OrvelButton} from './OrvelButton'
import {OrvelButtonStyle} from './OrvelButtonStyle'

type ButtonPairProps = {
  /** Where most people go on: the lower one, on every page. */
  main: string
  /** Null while it can't be used. */
  onMain: (() => unknown) | null
  other?: string | false
  onOther: () => unknown
}

/** The main button of a page, and another way on or out above it. */
export const ButtonPair = ({main, onMain, other, onOther}: ButtonPairProps) => (
  <View style={{rowGap: 12}}>
    {!!other && <OrvelButton label={other} wide style={OrvelButtonStyle.outlined} onPressed={onOther} />}
    <OrvelButton label={main} wide onPressed={onMain} />
  </View>
)
