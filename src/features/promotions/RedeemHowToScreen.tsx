/*
 * Explains in numbered steps how to redeem a promotion or a coupon. The route's `kind` selects the
 * title, the steps and the picture, while `id` serves for the analytics event alone. The texts are
 * fixed in a table, so the page has nothing to load for them.
 */
import {useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {DetailHeaderImage} from '@/design/panels/DetailHeaderImage'
import {kitBlue, kitGreyText, kitNavyText, kitPaleBlueBorder, kitWhite} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle14, boldTextStyle, subtitleTextStyle} from '@/design/text'
import type {RedeemType} from '@/values/enumerations'
import {howToPicture} from '@/features/store'
import {logHowToView} from './promotionEvents'

/**
 * A step without `text` shows its title alone.
 */
type Step = {title: string; text?: string}

const whereToFindIt = 'Ejemplo: Tindra, Tindra Express o Lumba'
const guidance = 'Según el tipo de producto y la tienda en que estés, te guiaremos hasta canjearlo'

/**
 * `Record` makes the compiler demand an entry for each `RedeemType`, so the lookup needs no
 * fallback. Step titles serve as React keys and must differ within one list.
 */
const howTo: Record<RedeemType, {title: string; steps: Step[]}> = {
  promotion: {
    title: '¿Cómo canjear promoción?',
    steps: [
      {title: 'Lee en la descripción de la promoción en qué tipo de tienda encontrarla', text: whereToFindIt},
      {title: 'Acércate a una tienda y verifica que esté el producto'},
      {title: 'Haz clic en ¡Lo quiero!', text: guidance},
    ],
  },
  coupon: {
    title: '¿Cómo canjear cupón?',
    steps: [
      {title: 'Lee en la descripción del cupón en qué tipo de tienda puedes usarlo', text: whereToFindIt},
      {title: 'Acércate a una tienda y verifica que este el producto del cupón'},
      {title: 'Haz clic en Ir a canjear', text: guidance},
    ],
  },
}

/** Explains how to use a promotion or a coupon at a till. */
export function RedeemHowToScreen({route}: {route: {params: {kind: RedeemType; id: string}}}) {
  const {kind, id} = route.params
  // Reports the view once for each `id`, not on every render.
  useEffect(() => logHowToView(id), [id])
  const {title, steps} = howTo[kind]
  // The numbers start at 1, so the step at index 2 is shown as 3. As the last of three, it gets no
  // connector. The page has no back button and is left through the close control.
  return (
    <Screen title={title} hasBack={false} action={<CloseControl />}>
      <DetailHeaderImage imageUrl={howToPicture(kind)} margin={24} />
      <Heading size={20} style={styles.heading}>
        Pasos
      </Heading>
      {steps.map((step, index) => (
        <NumberedStep key={step.title} {...step} number={index + 1} isLast={index === steps.length - 1} />
      ))}
    </Screen>
  )
}

/**
 * Draws one step: the disc with its number on the left, the texts on the right. The track is
 * stretched to the height of the row, and the connector fills what remains below the disc, so the
 * line reaches the next disc however long the text is.
 */
function NumberedStep({number, title, text, isLast}: Step & {number: number; isLast: boolean}) {
  return (
    <View style={styles.step}>
      <View style={styles.track}>
        <View style={styles.disc}>
          <Text style={boldTextStyle(kitWhite)}>{number}</Text>
        </View>
        {!isLast && <View style={styles.connector} />}
      </View>
      <View style={styles.texts}>
        <Text style={subtitleTextStyle({color: kitNavyText})}>{title}</Text>
        {!!text && <Text style={bodyTextStyle14(kitGreyText)}>{text}</Text>}
      </View>
    </View>
  )
}

/**
 * The space between steps is the bottom padding of `texts`, not a margin or gap between the rows;
 * otherwise the connector would stop short of the next disc. A radius of 16 makes the 32-wide disc
 * a circle.
 */
const styles = StyleSheet.create({
  heading: {marginVertical: 32},
  step: {flexDirection: 'row', columnGap: 16},
  track: {width: 32, alignItems: 'center'},
  disc: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: kitBlue,
  },
  connector: {flex: 1, width: 2, backgroundColor: kitPaleBlueBorder},
  texts: {flex: 1, rowGap: 4, paddingTop: 5, paddingBottom: 32},
})
