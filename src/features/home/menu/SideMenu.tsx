/*
 * Draws a scrolling page with the user's initials and full name, a link to the profile, the tiles
 * from `menuEntries()` and the app version. User data and entries are read during rendering,
 * inside `observer`, so a change in the observable state behind them redraws the menu. Nothing is
 * kept in the component itself: a tap runs `openProfile` or the `open` of an entry, which do the
 * navigation and the logging.
 */
import {observer} from 'mobx-react-lite'
import {useContext} from 'react'
import {ScrollView, StyleSheet, Text, View} from 'react-native'
import {SafeAreaInsetsContext} from 'react-native-safe-area-context'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {InitialsAvatar} from '@/design/pictures/InitialsAvatar'
import {kitBlue, kitGreyText, kitWhite} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {captionTextStyle12, mediumTextStyle} from '@/design/text'
import {DeviceBloc} from '@/platform/device'
import {userDataState} from '@/session/appState'
import {menuEntries, openProfile} from './menuEntries'
import {SideMenuEntryTile} from './SideMenuEntryTile'

/** The side menu: the user's name, and the pages of their account. */
export const SideMenu = observer(function SideMenu() {
  const {usuario} = userDataState.current
  // Without a provider the context is null, and both insets fall back to 0. With a top inset of
  // 40, the content starts at 64 and the close control sits at 52.
  const {top = 0, bottom = 0} = useContext(SafeAreaInsetsContext) ?? {}
  return (
    <ScrollView style={styles.page} contentContainerStyle={{paddingTop: top + 24, paddingBottom: bottom + 24}}>
      <InitialsAvatar names={[usuario.nombre, usuario.apellido]} />
      <CloseControl place={{top: top + 12, right: 12}} />
      <Heading size={20} style={styles.name}>
        {`${usuario.nombre} ${usuario.apellido}`.trim()}
      </Heading>
      <Tap onPress={openProfile} reach={8} style={styles.profile}>
        <Text style={mediumTextStyle(kitBlue)}>Ver perfil</Text>
      </Tap>
      <View style={styles.entries}>
        {menuEntries().map(entry => (
          <SideMenuEntryTile key={entry.icon} entry={entry} />
        ))}
      </View>
      <Text style={[captionTextStyle12(kitGreyText), styles.version]}>
        {`v ${DeviceBloc.deviceData?.versionAplicacion ?? ''}`}
      </Text>
    </ScrollView>
  )
})

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: kitWhite},
  name: {marginTop: 16, marginHorizontal: 24, textAlign: 'center'},
  profile: {alignSelf: 'center', marginTop: 4},
  entries: {marginTop: 24, rowGap: 8},
  version: {marginTop: 16, marginLeft: 24},
})
