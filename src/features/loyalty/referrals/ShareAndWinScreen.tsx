/*
 * Draws the referral screen with two tabs: the user's code with the buttons for inviting, and the
 * activity of their friends. The screen requests both loadables, and its parts take them from
 * `referrals()` themselves instead of receiving them as props. Choosing a tab swaps the content
 * and takes the bottom buttons away from the second one. Scrolling reports the number of
 * invitations to a growing list, whose `drawn` limits the rows that the second tab renders.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {Loaded} from '@/design/loading/Loaded'
import {useFresh} from '@/design/loading/useLoadable'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {DashedOutlineBox} from '@/design/panels/DashedOutlineBox'
import {openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {
  kitBlue,
  kitCardBorder,
  kitDisabledText,
  kitDoneGreen,
  kitGreyText,
  kitNavyText,
  kitOptionBorder,
  kitSurfaceBlue,
  kitWhite,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {useScreenSize} from '@/design/screen'
import {copyOrTell, shareInvitation} from '@/design/sharing'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {Tabs} from '@/design/controls/Tabs'
import {Tap} from '@/design/Tap'
import {textSize} from '@/design/paint'
import {
  bodyTextStyle14,
  bodyTextStyle16,
  captionTextStyle12,
  subtitleTextStyle,
  titleTextStyle20,
  titleTextStyle24,
} from '@/design/text'
import {fetchHelpCenterArticles} from '@/features/help'
import {tagBoth} from '../brioEvents'
import type {ReferralActivity} from './referralApi'
import {referrals} from './referrals'

type Tab = 'code' | 'friends'

const tabs: {key: Tab; label: string}[] = [
  {key: 'code', label: 'Mi código'},
  {key: 'friends', label: 'Mis referidos'},
]

export function ShareAndWinScreen() {
  const [tab, setTab] = useState<Tab>('code')
  // The empty dependency list ties the event to opening the screen; switching tabs does not send
  // it again.
  useEffect(() => tagBoth('referidos_visualizacion_home'), [])
  // Both are requested whichever tab is open, since hooks must not be called conditionally.
  useFresh(referrals().share.load)
  useFresh(referrals().activity.load)
  // Held here and not in `MyFriends`, because the scroll events come from `Screen`, which
  // surrounds both tabs.
  const {drawn, follow} = useGrowingList()
  return (
    <Screen
      title="Invita y gana"
      action={
        <Tap onPress={fetchHelpCenterArticles} label="Ayuda" reach={8}>
          <Picture name="lib/assets/svg/tooltip_circle.svg" width={24} height={24} />
        </Tap>
      }
      bottom={tab === 'code' && <InviteButtons />}
      onScroll={event => follow(event, referrals().activity.value?.canjes.length ?? 0)}
    >
      <Tabs tabs={tabs} chosen={tab} onChoose={setTab} />
      {tab === 'code' ? <MyCode /> : <MyFriends drawn={drawn} />}
    </Screen>
  )
}

const MyCode = observer(function MyCode() {
  const {share} = referrals()
  // The copying is not awaited, so the event counts the tap and says nothing about whether the
  // code reached the clipboard.
  const copy = (code: string) => {
    void copyOrTell(code)
    tagBoth('referidos_copiar_codigo')
  }
  const grey = bodyTextStyle16(kitGreyText)
  // Leaves room for the code above the buttons, also on small phones.
  const side = Math.min(180, useScreenSize().height * 0.2)
  // The side of the picture is 140 on a window 700 high, and stays at 180 from a height of 900.
  // Further down, `!!code` turns an empty code into `false`, because React Native does not accept
  // a bare string outside `Text`.
  return (
    <View style={styles.centred}>
      <Picture name="lib/assets/svg/referral_gift.svg" width={side} height={side} />
      <Heading size={20} style={styles.text}>
        {'¡Invita y gana $50 de\ndescuento por litro!'}
      </Heading>
      <Text style={[grey, styles.text, {lineHeight: textSize(24)}]}>
        Por cada amigo que haga su 1° compra por la app
        <Text style={subtitleTextStyle({color: kitNavyText})}>
          {' recibirás un cupón de $50/lt y tu amigo un café gratis + $50/lt '}
        </Text>
        de bienvenida.
      </Text>
      <Loaded of={share} placeholder={<ShimmerBox width={220} height={60} borderRadius={20} />}>
        {({referidoId: code}) =>
          !!code && (
            <DashedOutlineBox
              colour={kitOptionBorder}
              dashLength={6}
              gapLength={5}
              strokeWidth={1.5}
              radii={[20, 20, 20, 20]}
            >
              <Tap onPress={() => copy(code)} label={`Copiar mi código ${code}`} style={styles.code}>
                <Text style={titleTextStyle20(kitBlue)}>{code}</Text>
                <Picture name="copy_icon.svg" width={20} height={20} color={kitBlue} />
              </Tap>
            </DashedOutlineBox>
          )
        }
      </Loaded>
    </View>
  )
})

/**
 * An observer of its own: `ShareAndWinScreen` is not one, so the change of the button when the
 * message arrives depends on this component.
 */
const InviteButtons = observer(function InviteButtons() {
  // Undefined while the share data is missing, and also when it came without a message, which is
  // optional. In both cases the invite button gets `null` instead of a handler.
  const message = referrals().share.value?.mensajeParaCompartir
  // The `!` holds because `invite` is handed to the button only when there is a message. The event
  // goes out before the share dialogue, so it also counts invitations that are then cancelled.
  const invite = async () => {
    tagBoth('referidos_compartir_codigo', {referidos_compartir_codigo: 'referidos_mis_referidos'})
    await shareInvitation(message!, 'Compartir Orvel')
  }
  return (
    <View style={styles.buttons}>
      <OrvelButton
        label="¿Tienes un código?"
        wide
        style={OrvelButtonStyle.text}
        onPressed={() => openRoute('/redeem_manual', {keepsCode: true})}
      />
      <OrvelButton label="Invitar amigos" wide onPressed={message ? invite : null} />
    </View>
  )
})

/**
 * `drawn` may exceed the number of invitations: with 12 of them and a `drawn` of 20, `slice`
 * returns the 12. The two counters are values from the response, not counts of `canjes`, so they
 * need not match the rows below them.
 */
function MyFriends({drawn}: {drawn: number}) {
  return (
    <View style={styles.friends}>
      <Heading size={16}>Actividad de tus referidos</Heading>
      <Text style={bodyTextStyle14(kitGreyText)}>
        ¡Hazle seguimiento a tus referidos! Una vez tu amigo realice su primera compra, recibirás tu premio.
      </Text>
      <Loaded
        of={referrals().activity}
        placeholder={<ShimmerBox width="100%" height={80} borderRadius={16} margin={{}} />}
      >
        {({contadorPendienteTotales, contadorCanjeados, canjes}) => (
          <>
            <View style={styles.counters}>
              <Counter count={contadorPendienteTotales} label="Pendientes" />
              <View style={styles.divider} />
              <Counter count={contadorCanjeados} label="Canjeados" />
            </View>
            <Heading size={16} weight={500}>
              Invitaciones
            </Heading>
            <Invitations friends={canjes.slice(0, drawn)} />
          </>
        )}
      </Loaded>
    </View>
  )
}

/**
 * `flex: 1` gives both counters the same width, which keeps the divider in the middle however many
 * digits a number has.
 */
function Counter({count, label}: {count: number; label: string}) {
  return (
    <View style={styles.counter}>
      <Text style={titleTextStyle24(kitNavyText)}>{count}</Text>
      <Text style={captionTextStyle12(kitNavyText)}>{label}</Text>
    </View>
  )
}

function Invitations({friends}: {friends: ReferralActivity['canjes']}) {
  // An empty list is a valid answer and not a failure; `canjes` also falls back to an empty list
  // in referralApi.ts.
  if (!friends.length) {
    return (
      <View style={[styles.card, styles.nobody]}>
        <Picture name="lib/assets/svg/mail_icon.svg" width={56} height={56} />
        <Text style={[bodyTextStyle16(kitNavyText), styles.text]}>¡Aún no envías invitaciones!</Text>
      </View>
    )
  }
  // The position serves as the key, because the records carry no id and two friends may share a
  // name. A growing `drawn` only appends rows, so the rows already there keep their keys.
  return (
    <View style={styles.card}>
      {friends.map(({nombreUsuarioDestino, apellidoUsuarioDestino, estado, mensajeEstado}, index) => {
        // The comparison is exact: another state, or the same word in other capitals, gets the
        // clock and grey text. Without a state there is no icon at all, but the message still
        // appears.
        const isDone = estado === 'Canjeado'
        const color = isDone ? kitDoneGreen : kitGreyText
        return (
          <View key={index} style={styles.friend}>
            <Text style={[bodyTextStyle14(isDone ? kitNavyText : kitGreyText), styles.half]}>
              {nombreUsuarioDestino} {apellidoUsuarioDestino}
            </Text>
            <View style={[styles.half, styles.state]}>
              <Text style={[bodyTextStyle14(color), styles.words]}>{mensajeEstado}</Text>
              {estado !== undefined && (
                <Picture
                  name={isDone ? 'lib/assets/svg/check_circle.svg' : 'brio_clock.svg'}
                  width={16}
                  height={16}
                  color={isDone ? color : kitDisabledText}
                />
              )}
            </View>
          </View>
        )
      })}
    </View>
  )
}

/**
 * `half` lets a long name wrap within its half of the row instead of pushing the state aside.
 * `words` has to shrink explicitly, because React Native's default is not to, and a long message
 * would otherwise squeeze out the icon beside it.
 */
const styles = StyleSheet.create({
  centred: {flex: 1, alignItems: 'center', justifyContent: 'center', rowGap: 16, paddingVertical: 16},
  text: {textAlign: 'center'},
  code: {flexDirection: 'row', alignItems: 'center', columnGap: 12, paddingHorizontal: 24, minHeight: 60},
  buttons: {rowGap: 8},
  friends: {rowGap: 16, paddingTop: 24},
  counters: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: 16,
    borderRadius: 16,
    backgroundColor: kitWhite,
    boxShadow: '0 4px 16px #D8E0F0',
  },
  counter: {flex: 1, alignItems: 'center'},
  divider: {width: 1, height: 40, backgroundColor: kitOptionBorder},
  card: {
    padding: 16,
    rowGap: 16,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 14,
    backgroundColor: kitWhite,
  },
  nobody: {alignItems: 'center', paddingVertical: 32, backgroundColor: kitSurfaceBlue},
  friend: {flexDirection: 'row', alignItems: 'center', columnGap: 8},
  half: {flex: 1, minWidth: 0},
  words: {flexShrink: 1, minWidth: 0, textAlign: 'right'},
  state: {flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', columnGap: 6},
})
