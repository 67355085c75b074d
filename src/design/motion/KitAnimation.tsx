/*
 * Shows an animated picture by its file name, centred in its parent, and defines two help
 * animations with fixed widths on top of that.
 */
import {View} from 'react-native'
import {Picture} from '../Picture'

type KitAnimationProps = {
  /** File name, like "lib/assets/anim/flow-1.json". */
  name: string
  width: number
  /**
   * Equals the width if left out: 75 alone gives 75 by 75.
   */
  height?: number
  fit?: 'contain' | 'cover'
}

/** An animated picture. */
export function KitAnimation({name, width, height = width, fit}: KitAnimationProps) {
  return (
    <View style={{alignSelf: 'center'}}>
      <Picture name={name} width={width} height={height} fit={fit} />
    </View>
  )
}

export const ScannerHelpAnimation = () => <KitAnimation name="lib/assets/anim/qr_help.json" width={75} />
export const ManualEntryAnimation = () => <KitAnimation name="lib/assets/anim/qr_ingreso_manual.json" width={100} />
