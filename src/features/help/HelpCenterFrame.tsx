import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {kitNavyText, kitWhite} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {HelpCenterBreadcrumb} from './HelpCenterBreadcrumb'

/** The frame of all pages of the help centre: breadcrumb, and a panel with the content. */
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
  // The dark header shows behind the panel's round corners.
  behind: {backgroundColor: kitNavyText},
  corners: {height: 20, borderTopLeftRadius: 20, borderTopRightRadius: 20, backgroundColor: kitWhite},
  panel: {flex: 1},
})
