import {Text} from 'react-native'
import {openRoute} from '@/design/navigation'
import {Tap} from '@/design/Tap'
import {accentTextStyle} from '@/design/text'
import {logHelpView} from '../courierEvents'

/** The help link in the top bar of the courier's pages. */
export function HelpAction({onPress}: {onPress?: () => unknown}) {
  const open = () => {
    onPress?.()
    openRoute('/nimbo/ayuda')
    logHelpView()
  }
  return (
    <Tap onPress={open}>
      <Text style={accentTextStyle({size: 14})}>Ayuda</Text>
    </Tap>
  )
}
