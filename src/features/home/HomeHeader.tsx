/*
 * Draws the header that lies over home: a greeting, a line with points or coupons, and the avatar
 * that opens the menu. `isExpanded` comes from the scroll position and switches between a large
 * and a compact form. The texts are mounted anew at each switch so that their arrival is animated,
 * while the heading around the greeting stays mounted and is only hidden. User data, unread count
 * and remote settings are observed, so their changes show without new props.
 */
import {observer} from 'mobx-react-lite'
import {useState, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Motion} from '@/design/motion/Motion'
import {openRoute} from '@/design/navigation'
import {unseen} from '@/design/notices/PageName'
import {kitBlue, kitErrorRed, kitGreyText, kitNavyText, kitWhite, paleGround} from '@/design/palette'
import {Tap} from '@/design/Tap'
import {appTextStyle, bodyTextStyle14, buildTextStyle, mediumTextStyle} from '@/design/text'
import {FirebaseTagEvents} from '@/platform/analytics'
import {userDataState} from '@/session/appState'
import {inboxState} from '@/session/inbox/inbox'
import {appRemoteSettings} from '@/session/remoteSettings'
import {greeting, initialsOf} from '@/values/words'
import {logHeaderSelection, logWithDevice, logWithLoyalty} from './homeEvents'
import {couponsText, pointsText} from './homeTexts'

/**
 * Both heights exclude the safe area: with an inset of 47 the header is 115 high, or 99 when
 * compact. The page always leaves room for the large form, so its content does not jump when the
 * header shrinks.
 */
export const headerHeight = 68
const compactHeight = 52

/** Stays at the top, and shrinks while the page is scrolled. */
export const HomeHeader = observer(function HomeHeader({isExpanded, top}: {isExpanded: boolean; top: number}) {
  const {usuario, saldoPuntosOrvel, cuponesVigentes} = userDataState.current
  // Decides the text of the line and also whether a tap on it leads to the catalogue. The tap is
  // logged in both cases.
  const showsPoints = appRemoteSettings.couponsInHeader
  const [hasShrunk, setHasShrunk] = useState(false)
  // Set during rendering, so React renders again with the new value before anything is painted,
  // and even the first shrinking is animated. The condition stops the loop. The value never
  // returns to false, so later growing is animated too.
  if (!isExpanded && !hasShrunk) setHasShrunk(true)
  const openPoints = () => {
    logWithDevice('home_navbar')
    logHeaderSelection('Puntos Brio')
    if (showsPoints) openRoute('/catalog')
  }
  return (
    <View
      style={[
        styles.header,
        {height: top + (isExpanded ? headerHeight : compactHeight), paddingTop: top},
        !isExpanded && styles.raised,
      ]}
    >
      <View style={styles.texts}>
        {/* Remains when the header shrinks, because screen readers would take the next heading for a new title. */}
        <View accessible role="heading" style={!isExpanded && unseen}>
          <Arriving key={String(isExpanded)} moves={hasShrunk} from={-12}>
            <Text numberOfLines={1} style={appTextStyle(kitNavyText, 700, 20)}>
              {`${greeting(usuario.nombre)} 👋`}
            </Text>
          </Arriving>
        </View>
        <Arriving key={String(isExpanded)} moves={hasShrunk} from={isExpanded ? -12 : 12}>
          <View style={styles.line}>
            <Text style={bodyTextStyle14(kitGreyText)}>Tienes </Text>
            <Tap onPress={openPoints} reach={isExpanded ? 8 : 12}>
              <Text style={mediumTextStyle(kitBlue)}>
                {showsPoints ? pointsText(saldoPuntosOrvel) : couponsText(cuponesVigentes)}
              </Text>
            </Tap>
          </View>
        </Arriving>
      </View>
      <HomeAvatarButton
        initials={initialsOf(usuario.nombre, usuario.apellido)}
        unread={inboxState.unread}
        isExpanded={isExpanded}
      />
    </View>
  )
})

/** Animates its content if `moves` is set. Without it, home opens without an animation. */
function Arriving({moves, from, children}: {moves: boolean; from: number; children: ReactNode}) {
  // The callers change the `key` with `isExpanded`, which mounts a new Motion and so plays the
  // frames again. Until the first shrinking the children stand here without a wrapper.
  if (!moves) return children
  return (
    <Motion frames={[{opacity: 0.3, y: from}, {opacity: 1}]} ms={160}>
      {children}
    </Motion>
  )
}

/**
 * Gives the full number even where the badge is cut: for 120 unread the badge says 99+, the label
 * 120 notificaciones. Zero gives the plain name, and one takes the singular.
 */
const menuLabel = (unread: number) =>
  unread ? `Menú, ${unread === 1 ? '1 notificación' : `${unread} notificaciones`} sin leer` : 'Menú'

type HomeAvatarButtonProps = {initials: string; unread: number; isExpanded: boolean}

/**
 * The large form shows the number of unread messages in its badge, the compact one only a dot,
 * because a number would not fit there. Without unread messages there is no badge.
 */
function HomeAvatarButton({initials, unread, isExpanded}: HomeAvatarButtonProps) {
  const openMenu = () => {
    logWithLoyalty('mas_home')
    FirebaseTagEvents.logScreenView(92, '/gen_sidebar', 'Generico - Sidebar')
    logHeaderSelection('Sidebar')
    openRoute('/menu')
  }
  return (
    <Tap
      onPress={openMenu}
      label={menuLabel(unread)}
      reach={isExpanded ? 4 : 6}
      style={[styles.avatar, isExpanded ? styles.large : styles.small]}
    >
      <Text style={buildTextStyle({color: kitWhite, size: isExpanded ? 18 : 13, weight: 700})}>{initials}</Text>
      {unread > 0 && (
        <View style={[styles.badge, isExpanded ? styles.count : styles.dot]}>
          {isExpanded && (
            <Text style={buildTextStyle({color: kitWhite, size: 11, weight: 700})}>{unread > 99 ? '99+' : unread}</Text>
          )}
        </View>
      )}
    </Tap>
  )
}

/**
 * `minWidth` equals the height of the count badge, so one digit gives a circle, and longer texts
 * such as 99+ stretch it into a pill.
 */
const styles = StyleSheet.create({
  header: {
    position: 'absolute',
    zIndex: 1,
    top: 0,
    left: 0,
    right: 0,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    paddingHorizontal: 16,
    backgroundColor: paleGround,
  },
  raised: {boxShadow: '0 2px 8px #0C122D1A'},
  texts: {flex: 1, rowGap: 2},
  line: {flexDirection: 'row'},
  avatar: {alignItems: 'center', justifyContent: 'center', backgroundColor: '#5C8DFF'},
  large: {width: 44, height: 44, borderRadius: 22},
  small: {width: 34, height: 34, borderRadius: 17},
  badge: {position: 'absolute', backgroundColor: kitErrorRed, alignItems: 'center', justifyContent: 'center'},
  count: {
    top: -5,
    right: -6,
    minWidth: 21,
    height: 21,
    paddingHorizontal: 4,
    borderRadius: 11,
    borderWidth: 2,
    borderColor: kitWhite,
  },
  dot: {top: 0, right: 0, width: 9, height: 9, borderRadius: 5},
})
