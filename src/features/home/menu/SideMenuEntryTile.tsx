/*
 * Defines what an entry of the side menu consists of, and draws one as a tappable row: icon, label
 * with optional detail, optional badge, and an arrow.
 */
import {StyleSheet, Text, View} from 'react-native'
import {kitBlue, kitGreyText, kitNavyText, kitSurfaceBlue, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, captionTextStyle12, mediumTextStyle12} from '@/design/text'

/**
 * `icon` is a file name with its extension, looked up under `lib/assets/svg/`. `SideMenu` also
 * uses it as the React key, so two entries in one list must not share an icon.
 */
export type SideMenuEntry = {
  icon: string
  label: string
  /** A second line, in grey. */
  detail?: string
  /**
   * The text is drawn in white on `color`, so the colour has to be dark enough to read it.
   */
  badge?: {text: string; color: string}
  open: () => unknown
}

/**
 * `programmeText` may return an empty `detail`. The `!!` turns it into `false`, since React Native
 * does not accept a bare string, even an empty one, inside a `View`.
 */
export function SideMenuEntryTile({entry: {icon, label, detail, badge, open}}: {entry: SideMenuEntry}) {
  return (
    <Tap onPress={open} style={styles.tile}>
      <Picture name={`lib/assets/svg/${icon}`} height={24} />
      <View style={styles.text}>
        <Text style={bodyTextStyle14(kitNavyText)}>{label}</Text>
        {!!detail && <Text style={captionTextStyle12(kitGreyText)}>{detail}</Text>}
      </View>
      {badge && (
        <View style={[styles.badge, {backgroundColor: badge.color}]}>
          <Text style={mediumTextStyle12(kitWhite)}>{badge.text}</Text>
        </View>
      )}
      <View style={styles.arrow}>
        <Picture name="lib/assets/dark_forward_arrow.png" width={20} height={20} color={kitBlue} />
      </View>
    </Tap>
  )
}

/**
 * `flexShrink` lets a long label wrap instead of pushing the badge and arrow out, and the
 * automatic left margin keeps the arrow at the right edge.
 */
const styles = StyleSheet.create({
  tile: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    marginHorizontal: 24,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 8,
    backgroundColor: kitSurfaceBlue,
  },
  text: {flexShrink: 1, marginLeft: 12},
  badge: {marginLeft: 8, paddingHorizontal: 8, paddingVertical: 2, borderRadius: 24},
  arrow: {marginLeft: 'auto', paddingLeft: 8},
})
