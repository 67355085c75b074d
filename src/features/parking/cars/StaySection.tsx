/*
 * Shows what is known about a car's current parking stay: the mall, the time and the price, a
 * skeleton, or a hint that the car is not parked. The data comes in through props and nothing here
 * counts on, so the figures change only when the parent passes a newer stay. StayPill, its
 * placeholder and DiscountNote are exported on their own for use outside the section.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {DialogTitle} from '@/design/overlays/dialogParts'
import {NetworkImage} from '@/design/NetworkImage'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue, kitGreen, kitGreyText, kitNavyText, kitToastNavy, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {ShimmerBox} from '@/design/lists/ShimmerBox'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, captionTextStyle12, mediumTextStyle, subtitleTextStyle} from '@/design/text'
import {pesosOrDash} from '@/values/thousands'
import type {Car, Stay} from '../parkingApi'
import {formatStayTime} from '../stayTime'

/** Time and price of a stay as of the last response. */
export function StayPill({stay: {time, amount}}: {stay: Stay}) {
  const text = mediumTextStyle(kitWhite)
  // The time takes up all free width, which pushes the price to the right edge.
  return (
    <View style={styles.pill}>
      <View style={styles.light} />
      <Text style={[text, styles.time]}>{`Tiempo: ${formatStayTime(time)}`}</Text>
      <Text style={text}>{`Valor: ${pesosOrDash(amount)}`}</Text>
    </View>
  )
}

/**
 * Has the corner radius of the real pill, and its height of 32 is twice that radius, so the ends
 * are fully round.
 */
export const StayPillPlaceholder = () => <ShimmerBox width="100%" height={32} borderRadius={16} margin={styles.none} />

export function CarStaySection({car: {stay, isParked}}: {car: Car}) {
  // A stay is shown whenever there is one, whatever isParked says. Without a stay, isParked tells
  // two cases apart: a parked car whose details are missing gets the skeleton, and any other car
  // gets the empty view.
  if (!stay) return isParked ? <ParkingStaySkeleton /> : <NoActiveStayView />
  return (
    <Column>
      <NetworkImage
        url={stay.imageUrl}
        placeholder="banner_placeholder.svg"
        fit="contain"
        label={stay.mall}
        style={styles.logo}
      />
      <Text style={bodyTextStyle14(kitGreyText)}>Estacionado en</Text>
      <Text style={subtitleTextStyle({color: kitNavyText})}>{stay.mall}</Text>
      <View style={styles.wide}>
        <StayPill stay={stay} />
      </View>
      <Tap role="link" onPress={explainRunningTime}>
        <Text style={mediumTextStyle(kitBlue)}>¿Aún sigue corriendo el tiempo?</Text>
      </Tap>
      <DiscountNote />
    </Column>
  )
}

/**
 * Tells the user that the price shown may not include a discount yet.
 */
export function DiscountNote() {
  return (
    <View style={styles.note}>
      <Picture name="icon_discount.svg" width={24} height={24} />
      <Text style={[captionTextStyle12(kitGreyText), styles.centred]}>
        Si tienes un descuento, se verá reflejado en el detalle de movimiento y en tu boleta.
      </Text>
    </View>
  )
}

function NoActiveStayView() {
  return (
    <Column>
      <Picture name="no_cars.svg" width={140} height={110} />
      <Text style={subtitleTextStyle({color: kitNavyText})}>Aún no ingresas a un estacionamiento</Text>
      <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
        Ingresa a un estacionamiento para visualizar más información
      </Text>
    </Column>
  )
}

/**
 * Imitates the layout of a loaded stay, from the 40 by 40 logo down to the link, so the content
 * shifts little when the details arrive.
 */
function ParkingStaySkeleton() {
  return (
    <Column>
      <ShimmerBox width={40} height={40} borderRadius={8} margin={styles.none} />
      <ShimmerBox width={100} height={14} borderRadius={4} margin={styles.none} />
      <ShimmerBox width={150} height={16} borderRadius={4} margin={styles.none} />
      <StayPillPlaceholder />
      <ShimmerBox width={200} height={14} borderRadius={4} margin={styles.none} />
    </Column>
  )
}

/**
 * Shared by the three variants of the section, which keeps their alignment and spacing the same.
 */
const Column = ({children}: {children: ReactNode}) => <View style={styles.column}>{children}</View>

/**
 * Explains why the time may still run after the car has left. The button closes the sheet through
 * the function returned by ask(), which is set by the time anyone can press it.
 */
function explainRunningTime() {
  const {close} = ask(
    answer => (
      <Sheet onClose={answer}>
        <View style={styles.header}>
          <SheetHeader />
        </View>
        <Picture name="parking_background_modal.svg" width="100%" height={176} fit="cover" />
        <View style={styles.sheet}>
          <DialogTitle text="¿Aún sigue corriendo el tiempo?" />
          <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
            Si ya saliste del mall y el tiempo sigue en curso, durante la madrugada se regularizará la situación.
          </Text>
          <OrvelButton label="Entendido" wide onPressed={() => close()} />
        </View>
      </Sheet>
    ),
    'sheet',
  )
}

/**
 * Two styles depend on their surroundings. "column" centres its children, so the pill needs "wide"
 * to stretch over the full width. "header" is positioned absolutely with a zIndex, so it floats
 * over the sheet's picture instead of pushing it down, and "sheet" pads only the part below that
 * picture.
 */
const styles = StyleSheet.create({
  none: {},
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 8,
    paddingHorizontal: 14,
    paddingVertical: 7,
    borderRadius: 16,
    backgroundColor: kitToastNavy,
  },
  light: {width: 8, height: 8, borderRadius: 4, backgroundColor: kitGreen},
  time: {flex: 1},
  column: {alignItems: 'center', rowGap: 8, paddingVertical: 8},
  logo: {width: 40, height: 40},
  wide: {alignSelf: 'stretch'},
  note: {alignItems: 'center', rowGap: 4, marginTop: 8},
  centred: {textAlign: 'center'},
  header: {position: 'absolute', top: 16, right: 16, zIndex: 1},
  sheet: {padding: 24, rowGap: 16},
})
