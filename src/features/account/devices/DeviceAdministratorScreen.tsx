/*
 * Shows the browsers and third-party services that have access to the account, and offers to link
 * another device. The lists come from the shared `linkedDevices` state, which
 * `openDeviceAdministrator` loads before it opens this page. `Loaded` hands the known lists to
 * `AccessLists`, which draws a row per entry or a placeholder. A tap on a row passes its entry to
 * `showSession` or `showConnection`, so that the page itself changes no access.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {Loaded} from '@/design/loading/Loaded'
import {useReturn} from '@/design/loading/useLoadable'
import {NetworkImage} from '@/design/NetworkImage'
import {OrvelButton} from '@/design/OrvelButton'
import {kitCardBorder, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {useScreenSize} from '@/design/screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, captionTextStyle12, scaledDimension, subtitleTextStyle} from '@/design/text'
import type {AnyText} from '@/values/records'
import {browserIcon} from './browserIcon'
import {lastActivity} from './lastActivity'
import {linkedDevices} from './LinkedDevicesState'
import {openLinkDeviceScanner} from './linkDevice'
import {showConnection, showSession} from './removeAccess'
import type {LinkedAccess} from './devicesApi'

/**
 * The link button stands outside `Loaded`, so that its card doesn't depend on the lists.
 */
export function DeviceAdministratorScreen() {
  const {access} = linkedDevices()
  // The same `load` that ran before the page opened, so a new result reaches the `access` drawn
  // below.
  useReturn(access.load)
  // The margin follows the width of the screen: at a width of 375 it is 375 × 0.064 = 24.
  const {width} = useScreenSize()
  return (
    <Screen title="Administrador de dispositivos" margin={width * 0.064}>
      <View style={styles.card}>
        <Picture name="account_linked_successfully.svg" width="60%" />
        {scaledDimension(0.5)}
        <Text style={[bodyTextStyle14(kitNavyText), styles.centred]}>
          {'Puedes vincular otros dispositivos a esta\ncuenta.'}
        </Text>
        {scaledDimension(0.5)}
        <OrvelButton label="Vincular dispositivo" wide onPressed={openLinkDeviceScanner} />
      </View>
      {scaledDimension(1)}
      <View style={styles.lists}>
        <Loaded of={access}>{known => <AccessLists access={known} />}</Loaded>
      </View>
    </Screen>
  )
}

/**
 * Distinguishes three cases. Without sessions and connections, one picture stands for the whole
 * page. With only one kind, the other keeps its heading and gets a small placeholder. With both,
 * there are only rows. The ids serve as keys, so they must be unique within their list.
 */
function AccessLists({access: {sesiones, conexiones}}: {access: LinkedAccess}) {
  // Must come before the lists. Otherwise an account without access would show two headings with a
  // placeholder each.
  if (!sesiones.length && !conexiones.length) return <LinkedAccessEmptyState />
  return (
    <View>
      <Heading size={16} style={styles.heading}>
        Dispositivos vinculados
      </Heading>
      {sesiones.map(session => (
        <Row
          key={session.id}
          icon={<Picture name={browserIcon(session.browser)} width={32} height={32} />}
          title={session.browser_tag}
          subtitle={lastActivity(session)}
          onPress={() => showSession(session)}
        />
      ))}
      {!sesiones.length && <EmptyList picture="devices_placeholder.svg" text="Sin dispositivos vinculados" />}
      {scaledDimension(1)}
      <Heading size={16} style={styles.heading}>
        Tus conexiones con aplicaciones y servicios de terceros
      </Heading>
      {conexiones.map(connection => (
        <Row
          key={connection.id}
          icon={
            <NetworkImage url={connection.icono} placeholder="connections_placeholder.svg" style={styles.picture} />
          }
          title={connection.alias}
          onPress={() => showConnection(connection)}
        />
      ))}
      {!conexiones.length && (
        <EmptyList picture="connections_placeholder.svg" text="Sin conexiones ni servicios de terceros" />
      )}
    </View>
  )
}

/**
 * Used only when both lists are empty, whereas `EmptyList` fills in for a single one.
 */
function LinkedAccessEmptyState() {
  return (
    <View style={styles.nothing}>
      <Picture name="no_linked_devices.svg" width="60%" />
      {scaledDimension(0.5)}
      <Heading size={16} style={styles.heading}>
        Aun no tienes dispositivos vinculados
      </Heading>
      <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
        {
          'Aquí veras tus dispositivos, conexiones\ncon aplicaciones y servicios de terceros\ndonde hayas iniciado sesión'
        }
      </Text>
    </View>
  )
}

/**
 * Sessions pass their last activity as `subtitle`. Connections leave it out.
 */
type RowProps = {icon: ReactNode; title: AnyText; subtitle?: string; onPress: () => unknown}

/**
 * `!!subtitle` turns an empty text into `false`. React Native doesn't accept a bare string inside
 * a `View`, not even as the leftover of a condition.
 */
function Row({icon, title, subtitle, onPress}: RowProps) {
  return (
    <Tap onPress={onPress} style={styles.row}>
      <View style={styles.icon}>{icon}</View>
      <View style={styles.middle}>
        <Text style={subtitleTextStyle({color: kitNavyText})}>{title}</Text>
        {!!subtitle && <Text style={captionTextStyle12(kitGreyText)}>{subtitle}</Text>}
      </View>
      <Picture name="chevron_right.svg" width={15} height={15} color={kitGreyText} />
    </Tap>
  )
}

/**
 * Only the height of the picture is given here, unlike in the rows, whose icons have both
 * dimensions.
 */
function EmptyList({picture, text}: {picture: string; text: string}) {
  return (
    <View style={styles.nothing}>
      <Picture name={picture} height={96} />
      <Text style={bodyTextStyle14(kitGreyText)}>{text}</Text>
    </View>
  )
}

/**
 * `middle` takes the width that is left, which keeps the chevrons at the right edge. The fixed
 * width of `icon` aligns the titles of sessions and connections, although their pictures are 32
 * and 40 wide.
 */
const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    padding: 24,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: kitCardBorder,
    backgroundColor: kitWhite,
  },
  centred: {textAlign: 'center'},
  lists: {rowGap: 16},
  heading: {marginBottom: 8},
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 16, minHeight: 64},
  middle: {flex: 1},
  icon: {width: 40, alignItems: 'flex-start'},
  picture: {width: 40, height: 40, borderRadius: 8},
  nothing: {alignItems: 'center', rowGap: 8, paddingVertical: 8},
})
