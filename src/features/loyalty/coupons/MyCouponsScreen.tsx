/*
 * Lists the user's coupons in one state at a time, starting with the available ones, and lets the
 * user pick another state, refresh or enter a code. The chosen state selects the coupons through
 * `couponsIn`, and the texts and row component through `lists`. The refresh runs beside the list,
 * so the coupons that `couponsIn` returns are drawn whether it is running, done or failed.
 */
import {observer} from 'mobx-react-lite'
import {useEffect, useState, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {ImageTitle} from '@/design/ImageTitle'
import {useLoadable} from '@/design/loading/useLoadable'
import {Loaded} from '@/design/loading/Loaded'
import {Outdated} from '@/design/loading/Outdated'
import {NetworkImage} from '@/design/NetworkImage'
import {openRoute} from '@/design/navigation'
import {Nothing} from '@/design/notices/Nothing'
import {OrvelButton} from '@/design/OrvelButton'
import {
  kitCardBorder,
  kitDisabledFill,
  kitDoneGreen,
  kitGreyText,
  kitNavyText,
  kitRed,
  kitSurfaceBlue,
  kitWhite,
  withOpacity,
} from '@/design/palette'
import {PickerFieldRow} from '@/design/fields/PickerFieldRow'
import {Picture} from '@/design/Picture'
import {PullToRefresh} from '@/design/lists/PullToRefresh'
import {useGrowingList} from '@/design/lists/useGrowingList'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {buildTextStyle, mediumTextStyle} from '@/design/text'
import {showWheelPicker} from '@/design/fields/WheelPicker'
import {triggerInAppMessage} from '@/platform/services/inAppMessages'
import {refreshCampaigns} from '@/session/refreshCampaigns'
import {appRemoteSettings} from '@/session/remoteSettings'
import type {Coupon} from '@/session/userData'
import {CouponState} from '@/values/enumerations'
import {uniqueKeys} from '@/values/repetitions'
import {HelpButton} from '@/features/rating'
import {tagBoth, trackBotOpening} from '../brioEvents'
import {couponsIn, couponExpiryShortLabel, expiryMoment} from './usableCoupons'

const labels: Record<CouponState, string> = {available: 'Disponibles', expired: 'Caducados', used: 'Utilizados'}

/**
 * `Record` demands an entry for each state, so a new state does not compile before it has one. The
 * row components can be used here above their declarations because function declarations are
 * hoisted.
 */
const lists: Record<CouponState, {heading: string; nothing: string; Row: (props: {coupon: Coupon}) => ReactNode}> = {
  available: {
    heading: '¡Revisa tus cupones y disfruta!',
    nothing: 'no_coupons_available',
    Row: AvailableCouponCard,
  },
  used: {heading: '¡Revisa los cupones que ya canjeaste!', nothing: 'no_coupons_used', Row: UsedCouponRow},
  expired: {
    heading: '¡Utiliza tus cupones a tiempo para que no pierdas tus beneficios!',
    nothing: 'no_coupons_used',
    Row: ExpiredCouponRow,
  },
}

export const MyCouponsScreen = observer(function MyCouponsScreen() {
  const [state, setState] = useState<CouponState>('available')
  // Runs when the screen mounts. Later picks trigger the in-app message again in `chooseState`,
  // but not the second event.
  useEffect(() => {
    triggerInAppMessage('visualizacion_cupones')
    trackBotOpening('Cupones Brio')
  }, [])
  const campaigns = useLoadable(refreshCoupons)

  const chooseState = async () => {
    // The wheel works with positions: both `selecteds` and the result are indexes into
    // `CouponState`. The labels must therefore keep its order and length.
    const data = CouponState.map(value => ({value: labels[value]}))
    const picked = await showWheelPicker({
      label: 'Estado',
      data,
      selecteds: [CouponState.indexOf(state)],
      itemExtent: 44,
    })
    if (!picked) return
    // An empty result counts as index 0, and an index outside the list as `available`.
    setState(CouponState[picked[0] ?? 0] ?? 'available')
    triggerInAppMessage('visualizacion_cupones')
  }
  const enterCode = () => {
    openRoute('/redeem_manual')
    tagBoth('cupones_agregar_codigo_cupon')
  }

  const coupons = couponsIn(state)
  // Computed over the full list, so that `keys[index]` fits the rows below: `slice` starts at 0
  // and keeps the positions. Plain ids would clash in React if a coupon occurred twice.
  const keys = uniqueKeys(coupons, ({cuponId}) => cuponId)
  const {drawn, follow} = useGrowingList()
  const {heading, nothing, Row} = lists[state]
  // The refresh is reported in one of two places. With coupons, `Outdated` stands above them and
  // the list stays. Without any, `Loaded` decides whether the empty picture may show, so that a
  // failure does not look like having no coupons.
  return (
    <Screen title="Mis cupones" scrolls={false} margin={0} background={kitSurfaceBlue}>
      <PullToRefresh
        onRefresh={campaigns.load}
        onScroll={event => follow(event, coupons.length)}
        scrollEventThrottle={32}
        contentContainerStyle={styles.page}
      >
        {coupons.length > 0 && <Outdated of={campaigns} text={failed} />}
        <PickerFieldRow title="Estado" value={labels[state]} onTap={chooseState} />
        <View style={styles.card}>
          <Heading size={15}>{heading}</Heading>
          {coupons.slice(0, drawn).map((coupon, index) => (
            <Row key={keys[index]} coupon={coupon} />
          ))}
          {coupons.length === 0 && (
            <Loaded of={campaigns} text={failed}>
              {() => <Nothing picture={`lib/assets/${nothing}.png`} pictureSize={200} title="No hay cupones" />}
            </Loaded>
          )}
        </View>
        <OrvelButton label="¿Tienes un código?" wide onPressed={enterCode} />
      </PullToRefresh>
      {appRemoteSettings.chatBotButton && <HelpButton message="Hola, tengo una consulta sobre mis Cupones Brio" />}
    </Screen>
  )
})

/**
 * Defined outside the component, so `useLoadable` gets the same function on each render.
 */
const refreshCoupons = () => refreshCampaigns('cupones')

const failed = '😕 Lo sentimos ha ocurrido un error obteniendo los datos de tus cupones, por favor revisa tu conexión'

/**
 * Hands the whole coupon to the detail page, which looks for a newer record with the same id. The
 * image is positioned absolutely and adds no height; the card gets its height from the aspect
 * ratio.
 */
function AvailableCouponCard({coupon}: {coupon: Coupon}) {
  return (
    <Tap
      onPress={() => openRoute('/coupon_detail', {coupon})}
      label={`${coupon.TituloCupon}. Vence el ${couponExpiryShortLabel(coupon)}`}
      style={styles.coupon}
    >
      <NetworkImage
        url={coupon.CodigoImagen}
        placeholder="lib/assets/coupon_placeholder.png"
        caption={<ImageTitle text={coupon.TituloCupon} width="52%" />}
        style={StyleSheet.absoluteFill}
      />
      <View style={styles.expiry}>
        <Text
          style={buildTextStyle({color: kitGreyText, size: 10})}
        >{`Vence el ${couponExpiryShortLabel(coupon)}`}</Text>
      </View>
    </Tap>
  )
}

function UsedCouponRow({coupon}: {coupon: Coupon}) {
  const mark = {icon: 'check_circle.svg', text: 'Utilizado', color: kitDoneGreen}
  return <PastCoupon coupon={coupon} line={`Código: ${coupon.CodigoQrCupon}`} mark={mark} />
}

function ExpiredCouponRow({coupon}: {coupon: Coupon}) {
  const mark = {icon: 'error_circle.svg', text: 'Caducado', color: kitRed}
  return <PastCoupon coupon={coupon} line={`Vencido el ${expiryMoment(coupon)}`} mark={mark} />
}

type Mark = {icon: string; text: string; color: string}

/**
 * The row for both used and expired coupons; callers supply the line and the mark. It has no tap
 * handler, so these coupons cannot be opened from here. The mark's colour serves the icon, the
 * text and, at an opacity of 0.1, the background.
 */
function PastCoupon({coupon, line, mark}: {coupon: Coupon; line: string; mark: Mark}) {
  return (
    <View style={styles.past}>
      <View style={styles.texts}>
        <Text style={mediumTextStyle(kitNavyText)}>{coupon.DescripcionCupon}</Text>
        <Text style={buildTextStyle({color: kitGreyText, size: 13})}>{line}</Text>
      </View>
      <View style={[styles.mark, {backgroundColor: withOpacity(mark.color, 0.1)}]}>
        <Picture name={`lib/assets/svg/${mark.icon}`} width={16} height={16} color={mark.color} />
        <Text style={buildTextStyle({color: mark.color, size: 11, weight: 500})}>{mark.text}</Text>
      </View>
    </View>
  )
}

/**
 * With the ratio of 19 to 9, a coupon card 380 wide is 180 high. In a past coupon, `flex: 1` gives
 * the texts the width that the mark leaves, so a long description wraps beside it.
 */
const styles = StyleSheet.create({
  page: {paddingHorizontal: 16, paddingTop: 8, paddingBottom: 104, rowGap: 16},
  card: {padding: 16, rowGap: 16, borderRadius: 24, backgroundColor: kitWhite},
  coupon: {aspectRatio: 19 / 9, borderRadius: 18, overflow: 'hidden', backgroundColor: kitDisabledFill},
  expiry: {
    position: 'absolute',
    left: 16,
    bottom: 12,
    paddingHorizontal: 10,
    paddingVertical: 5,
    borderRadius: 12,
    backgroundColor: kitWhite,
  },
  past: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    padding: 12,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 14,
  },
  texts: {flex: 1, rowGap: 4},
  mark: {
    height: 30,
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 4,
    paddingHorizontal: 10,
    borderRadius: 15,
  },
})
