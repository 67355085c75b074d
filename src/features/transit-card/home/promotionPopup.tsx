/*
 * Opens a promotion dialog over a page once a delay has passed. The timer rechecks the page, then
 * promotionPlace decides from the current store whether and where the promotion belongs, and the
 * popup appears only if the caller listed that place. Showing it is tagged and noted in the store
 * before the dialog opens.
 */
import {useEffect} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {DialogCard} from '@/design/overlays/DialogCard'
import {DialogMessage, DialogTitle} from '@/design/overlays/dialogParts'
import {currentPageName, openRoute} from '@/design/navigation'
import {OrvelButton} from '@/design/OrvelButton'
import {kitBlue} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14} from '@/design/text'
import type {PromoShowing} from '@/values/enumerations'
import {transitCards} from '../TransitCardStore'
import {tagZez} from '../zezEvents'
import {promotionPlace} from './promotionPlace'
import {useEffectEvent} from '@/platform/useEffectEvent'

/** Shows the promotion a moment after a page has opened, if it belongs there. */
export function usePromotionPopup(places: PromoShowing[], afterMs: number, beforeShown?: () => unknown) {
  // The store is read when the timer fires, not when the page opens, so a promotion that arrives
  // during the delay still counts.
  const showIfDue = useEffectEvent(() => {
    const store = transitCards()
    const {promotion} = store
    const due = promotionPlace(promotion, store)
    // A promotion due elsewhere is left alone and not noted as shown: one for 'inHome' does
    // nothing on a page that lists only 'inChargeBooth'.
    if (!promotion || !due || !places.includes(due.place)) return
    const {tituloPromocion: title, descripcionPromocion: text} = promotion
    tagZez('Promocion_Popup', {Titulo: title, Subtitulo: text, Aparicion: due.appearance})
    store.notePromotionShown()
    beforeShown?.()
    showPromotion(title, text)
  })
  // Only the delay restarts the timer. Callers may pass a new array or callback on each render
  // without postponing the popup.
  useEffect(() => {
    const page = currentPageName()
    // The user may have left the page meanwhile.
    const timer = setTimeout(() => currentPageName() === page && showIfDue(), afterMs)
    // Unmounting cancels a popup that is still waiting.
    return () => clearTimeout(timer)
  }, [afterMs])
}

function showPromotion(title: string, text: string) {
  tagZez('Promocion_Popup')
  ask(close => (
    <DialogCard onClose={close}>
      <View style={styles.card}>
        <Picture name="lib/assets/money_hands.png" width={150} height={150} />
        <DialogTitle text={title} />
        <DialogMessage text={text} />
        <OrvelButton label="Entiendo" wide onPressed={() => close()} />
        <Tap onPress={() => openRoute('/zez/textos', {terms: 'bases_promo'})} style={styles.link}>
          <Text style={[bodyTextStyle14(kitBlue), styles.linkText]}>Conocer bases legales de la promoción</Text>
        </Tap>
      </View>
    </DialogCard>
  ))
}

const styles = StyleSheet.create({
  card: {alignItems: 'center', padding: 24},
  link: {marginTop: 16},
  linkText: {textAlign: 'center'},
})
