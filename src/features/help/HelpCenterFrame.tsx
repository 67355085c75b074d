import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {kitNavyText, kitWhite} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {HelpCenterBreadcrumb} from './HelpCenterBreadcrumb'

/** Every page of the help centre: the way here on top, and a panel with what there is. */
export function HelpCenterFrame({trail, children}: {trail: string[]; children: ReactNode}) {
  return (
    <Screen title="Centro de ayuda" scrolls={false} margin={0}>
      {trail.length > 0 && <HelpCenterBreadcrumb trail={trail} />}
      <View style={trail.length > 0 && styles.behind}>
        <View style={styles.corners} />
      </View>
      <View style={styles.panel}>{children}</View>
    </Screen>
  )
}

const styles = StyleSheet.create({
  // The panel's round corners lie over the dark header.
  behind: {backgroundColor: kitNavyText},
  corners: {height: 20, borderTopLeftRadius: 20, borderTopRightRadius: 20, backgroundColor: kitWhite},
  panel: {flex: 1},
})
