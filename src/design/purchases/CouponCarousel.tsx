import {StyleSheet, Text, View} from 'react-native'
import {ChoiceGroup} from '../controls/ChoiceGroup'
import {ImageTitle} from '../ImageTitle'
import {CardRow} from '../lists/CardRow'
import {useGrowingList} from '../lists/useGrowingList'
import {useAfterFirstRender} from '../lists/useAfterFirstRender'
import {NetworkImage} from '../NetworkImage'
import {kitGreyText, kitSurfaceBlue, kitWhite, withOpacity} from '../palette'
import {Picture} from '../Picture'
import {useScreenSize} from '../screen'
import {Tap} from '../Tap'
import {buildTextStyle} from '../text'
import {rendered, type AnyText} from '@/values/records'

export type CouponCard = {
  id: string
  title: AnyText
  imageUrl: AnyText
  /** "05 Marzo 2026", or an empty text if it is unknown. */
  expiry: string
}

export type CouponCarouselProps = {
  coupons: CouponCard[]
  chosenId?: string
  /** Called at a tap on a coupon. A tap on the chosen one deselects it. */
  onToggle: (id: string) => unknown
  /** Margin of the surrounding page or sheet, beyond which the cards scroll to the edges of the screen. */
  margin?: number
}

const inSight = 2

/** A row of coupons, one of which can be chosen for a purchase. */
export function CouponCarousel({coupons, chosenId, onToggle, margin = 24}: CouponCarouselProps) {
  const {width} = useScreenSize()
  const isAfterFirstRender = useAfterFirstRender()
  const {drawn, follow} = useGrowingList()
  const across = coupons.length > 1 ? width * 0.84 : width - 2 * margin
  return (
    <ChoiceGroup label="Cupones">
      <CardRow
        onScroll={event => follow(event, coupons.length)}
        scrollEventThrottle={32}
        contentContainerStyle={[styles.row, {paddingHorizontal: margin}]}
      >
        {coupons.slice(0, isAfterFirstRender ? drawn : inSight).map(({id, title, imageUrl, expiry}) => {
          const isChosen = id === chosenId
          return (
            <Tap
              key={id}
              role="radio"
              checked={isChosen}
              label={couponLabel(title, expiry)}
              onPress={() => onToggle(id)}
              reach={0}
              style={[styles.card, {width: across}]}
            >
              <CouponFace title={title} imageUrl={imageUrl} expiry={expiry} />
              {isChosen && (
                <View style={styles.chosen}>
                  <Picture name="lib/assets/green_circle_check.png" width={24} height={24} />
                </View>
              )}
            </Tap>
          )
        })}
      </CardRow>
    </ChoiceGroup>
  )
}

/** Returns the text for screen readers. */
export const couponLabel = (title: AnyText, expiry: string) =>
  [rendered(title), expiry && `Vence el ${expiry}`].filter(Boolean).join('. ')

/** The content of a coupon card. Fills its parent. */
export const CouponFace = ({title, imageUrl, expiry}: Omit<CouponCard, 'id'>) => (
  <>
    <NetworkImage
      url={imageUrl}
      fit="contain"
      placeholder="coupon_placeholder.png"
      caption={<ImageTitle text={title} width="52%" />}
      style={StyleSheet.absoluteFill}
    />
    {!!expiry && (
      <View style={styles.expiry}>
        <Text style={buildTextStyle({color: kitGreyText, size: 10, weight: 500})}>{`Vence el ${expiry}`}</Text>
      </View>
    )}
  </>
)

const styles = StyleSheet.create({
  row: {columnGap: 7},
  card: {
    // Proportions of the campaigns' pictures.
    aspectRatio: 19 / 9,
    borderRadius: 16,
    overflow: 'hidden',
    backgroundColor: kitSurfaceBlue,
  },
  chosen: {
    ...StyleSheet.absoluteFill,
    alignItems: 'flex-end',
    padding: 7,
    borderWidth: 3,
    borderColor: '#99FFAC',
    borderRadius: 16,
  },
  expiry: {
    position: 'absolute',
    right: 10,
    bottom: 10,
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: 12,
    backgroundColor: withOpacity(kitWhite, 0.9),
  },
})
