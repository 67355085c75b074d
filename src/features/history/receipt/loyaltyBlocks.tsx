/*
 * Renders the receipt's blocks about loyalty: banners for purchases that earned points or miles,
 * and notices for purchases without points. The components keep no state; what they show comes
 * from their props and from the links and phone number in `AppConfig`. Both notices put their
 * sentence into one shared card, and the cards combine a common base style with one of their own.
 */
import type {ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {InlineLink} from '@/design/controls/InlineLink'
import {kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {buildTextStyle, captionTextStyle12} from '@/design/text'
import {useLines} from '@/design/useLines'
import {AppConfig} from '@/network/endpoints'
import type {TransactionStatusCode} from '@/values/enumerations'
import {addressedTo} from '@/values/words'
import {SignedPoints} from '../SignedPoints'
import {pointsIn, type ReceiptPointsLine} from './purchaseReceipt'

/* The blocks of a receipt about points and miles. */

type ReceiptBrioPointsBannerProps = {lines: ReceiptPointsLine[]; firstName: string; unit?: string}

/**
 * The total comes from `pointsIn`, which cuts off decimals after adding up, so lines of 120.7 and
 * 30 give 150. A single line without points makes the total `undefined`, and that is handed to
 * `SignedPoints` as it is.
 */
export function ReceiptBrioPointsBanner({lines, firstName, unit}: ReceiptBrioPointsBannerProps) {
  return (
    <View style={[styles.card, styles.points]}>
      <Picture name="logo_brio_orvel.svg" width={52} height={40} />
      <Text style={[captionTextStyle12(kitNavyText), styles.text]}>
        {addressedTo(firstName, 'con esta compra acumulaste puntos Brio Orvel')}
      </Text>
      <SignedPoints points={pointsIn(lines)} size={18} weight={700} unit={unit} />
    </View>
  )
}

/**
 * Shows no number of miles. The picture and the text both have `flex: 1` and so get equal widths;
 * the card has no left padding and clips its overflow, which lets the picture run into the rounded
 * corners.
 */
export function ReceiptMilesBanner({firstName}: {firstName: string}) {
  return (
    <View style={[styles.card, styles.miles]}>
      <View style={styles.world}>
        <Picture name="lib/assets/mundo-orvel.png" width="100%" height="100%" fit="cover" />
      </View>
      <Text style={[buildTextStyle({color: kitGreyText, size: 13}), styles.text]}>
        {addressedTo(firstName, 'con esta compra acumulaste millas')}
      </Text>
    </View>
  )
}

/**
 * Links to the loyalty terms, whereas the fraud case of `ReceiptNoPointsStatusNotice` links to
 * those of the app.
 */
export function ReceiptNoPointsNotice() {
  return (
    <NoPointsCard>
      {useLines('Esta compra no acumuló puntos Brio. Para mayor\ninformación, revisa los ')}
      <InlineLink text="términos y condiciones." link={AppConfig.loyaltyTermsUrl} />
    </NoPointsCard>
  )
}

/**
 * Tells that a purchase has earned no points. Links to the terms after a suspected fraud, and to the support's phone
 * number when a limit was reached.
 */
export function ReceiptNoPointsStatusNotice({status}: {status: TransactionStatusCode}) {
  // `shown` is the number as the user reads it, `dialled` the one that goes into the `tel:` link.
  const {shown, dialled} = AppConfig.supportPhone
  // Any status other than `fraud` gets the phone number, even `normal`, so the caller has to
  // decide whether a notice is due at all.
  return status === 'fraud' ? (
    <NoPointsCard>
      {'Esta compra no acumuló puntos Brio. Para mayor información, revisa los '}
      <InlineLink text="términos y condiciones." link={AppConfig.appTermsUrl} />
    </NoPointsCard>
  ) : (
    <NoPointsCard>
      {'Esta compra no acumuló puntos Brio. ¿Tienes dudas?, llama al '}
      <InlineLink text={shown} link={`tel:${dialled}`} />
    </NoPointsCard>
  )
}

/**
 * The children are placed inside a `Text`, so callers may pass bare strings, and a sentence and
 * its link flow as one paragraph.
 */
function NoPointsCard({children}: {children: ReactNode}) {
  return (
    <View style={[styles.card, styles.notice]}>
      <Picture name="info_circle.svg" width={24} height={24} color={kitGreyText} />
      <Text style={[captionTextStyle12(kitGreyText), styles.text]}>{children}</Text>
    </View>
  )
}

const styles = StyleSheet.create({
  card: {flexDirection: 'row', alignItems: 'center', columnGap: 12, backgroundColor: kitWhite},
  points: {minHeight: 83, paddingHorizontal: 16, borderRadius: 18},
  miles: {minHeight: 83, paddingRight: 16, borderRadius: 18, overflow: 'hidden'},
  world: {flex: 1, alignSelf: 'stretch'},
  notice: {padding: 12, borderRadius: 12},
  text: {flex: 1},
})
