/*
 * Shows the details of one linked session or one connection to a third-party service, with a
 * button to remove it. Both sheets pass their icon, title and own content to a common frame, which
 * draws the close button and the removal button. The sheets revoke nothing: they only answer
 * whether the user wants to, and the caller acts on it.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {DialogCloseButton} from '@/design/overlays/dialogParts'
import {NetworkImage} from '@/design/NetworkImage'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Sheet} from '@/design/Sheet'
import {bodyTextStyle14, subtitleTextStyle} from '@/design/text'
import {rendered, type AnyText} from '@/values/records'
import {browserIcon} from './browserIcon'
import {lastActivity} from './lastActivity'
import type {LinkedConnection, LinkedSession} from './devicesApi'

/**
 * `true` comes only from the removal button. Closing the sheet gives no such answer, so a caller
 * must treat a missing value as a wish to keep the access.
 */
type SheetAnswer = (wantsToRemove?: true) => void

/**
 * The icon depends on `browser`, while the title shows the separate `browser_tag`.
 */
export function SessionDetailSheet({session, onAnswer}: {session: LinkedSession; onAnswer: SheetAnswer}) {
  return (
    <DetailSheet
      icon={<Picture name={browserIcon(session.browser)} width={58} height={58} />}
      title={session.browser_tag}
      action="Cerrar sesión"
      onAnswer={onAnswer}
    >
      <View style={styles.activity}>
        <Picture name="locate_outline.svg" width={24} height={24} />
        <View style={styles.middle}>
          <Text style={subtitleTextStyle({color: kitNavyText})}>Actividad</Text>
          <Text style={grey()}>{lastActivity(session)}</Text>
        </View>
      </View>
    </DetailSheet>
  )
}

/**
 * Lists what the service receives about the user. Each shared entry is its own key, so the entries
 * of a connection should differ.
 */
export function ConnectionDetailSheet({connection, onAnswer}: {connection: LinkedConnection; onAnswer: SheetAnswer}) {
  const {icono, datos_compartidos} = connection
  // Converted once, because the alias is also built into two template strings below.
  const alias = rendered(connection.alias)
  return (
    <DetailSheet
      icon={<NetworkImage url={icono} placeholder="connections_placeholder.svg" style={styles.icon} />}
      title={alias}
      action="Eliminar conexiones"
      onAnswer={onAnswer}
    >
      <Text
        style={[grey(), styles.centred]}
      >{`Cuando inicias sesión con Orvel en tu cuenta de ${alias} compartes información sensible.`}</Text>
      <Text style={subtitleTextStyle({color: kitNavyText})}>{`Información compartida con ${alias}`}</Text>
      <View style={styles.shared}>
        {datos_compartidos.map(entry => (
          <Text key={entry} style={grey()}>{`• ${entry}`}</Text>
        ))}
      </View>
    </DetailSheet>
  )
}

type DetailSheetProps = {icon: ReactNode; title: AnyText; action: string; onAnswer: SheetAnswer; children: ReactNode}

/**
 * The children stand between the title and the removal button. `onAnswer` goes to the sheet as its
 * close handler and to the button with `true`, so both ways out reach the same caller.
 */
function DetailSheet({icon, title, action, onAnswer, children}: DetailSheetProps) {
  return (
    <Sheet onClose={onAnswer} radius={24} style={styles.sheet}>
      <View style={styles.close}>
        <DialogCloseButton />
      </View>
      {icon}
      <Heading size={24} style={styles.centred}>
        {title}
      </Heading>
      {children}
      <OrvelButton label={action} wide style={OrvelButtonStyle.removal} onPressed={() => onAnswer(true)} />
    </Sheet>
  )
}

/**
 * A function, so that the style is made during rendering and not when the module loads.
 */
const grey = () => bodyTextStyle14(kitGreyText)

/**
 * `sheet` centres its children. The `alignSelf` of the close button, the activity row and the
 * shared list overrides this for each of them.
 */
const styles = StyleSheet.create({
  sheet: {padding: 16, paddingHorizontal: 24, alignItems: 'center', rowGap: 16},
  close: {alignSelf: 'flex-end'},
  centred: {textAlign: 'center'},
  activity: {alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', columnGap: 16},
  middle: {flex: 1},
  icon: {width: 57, height: 57, borderRadius: 12},
  shared: {alignSelf: 'stretch', rowGap: 4},
})
