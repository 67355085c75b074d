import {StyleSheet, View} from 'react-native'
import {DialogPrimaryAction, DialogTextAction} from '@/design/overlays/DialogActionButton'
import {DialogCard} from '@/design/overlays/DialogCard'
import {DialogMessage, DialogTitle} from '@/design/overlays/dialogParts'
import {Picture} from '@/design/Picture'
import type {RedeemType} from '@/values/enumerations'
import {returnHome} from '@/session/home'
import {logComponent} from '../storeEvents'
import {storeModule} from '../StoreModule'
import {openPromotions} from '../subhome/LauncherSection'

export const logNotInStore = (event: string, id: string, button?: 'boton1' | 'boton2') =>
  logComponent(event, 'tieTxCan', 'modalCampanaNoAplica', {
    tienda: storeModule().visit?.catalogueId ?? '',
    campana_id: id,
    ...(button && {boton_cta: button}),
  })

const stay = () => {}

const texts = {
  coupon: {
    title: 'El cupón no está disponible\nen esta tienda',
    text: 'El producto no se encuentra en esta tienda',
    first: {label: 'Volver al inicio', act: () => returnHome()},
    second: {label: 'Ver catálogo de la tienda', act: stay},
  },
  promotion: {
    title: 'La promoción no está\ndisponible en esta tienda',
    text: 'El producto no se encuentra en la tienda',
    first: {label: 'Ver catálogo de la tienda', act: stay},
    second: {label: 'Ver promociones disponibles', act: openPromotions},
  },
}

/** Shown when the store does not accept the coupon or promotion that the user opened it for. */
export function CampaignNotInStore({kind, id, onClose}: {kind: RedeemType; id: string; onClose: () => void}) {
  const {title, text, first, second} = texts[kind]
  const act = (action: () => unknown, button: 'boton1' | 'boton2') => () => {
    void action()
    logNotInStore('modal_informacion_clic', id, button)
  }
  return (
    <DialogCard onClose={onClose}>
      <View style={styles.content}>
        <Picture name="promotion_unavailable.svg" height={120} />
        <View style={styles.texts}>
          <DialogTitle text={title} />
          <DialogMessage text={text} />
        </View>
        <View style={styles.buttons}>
          <DialogTextAction label={first.label} onPressed={act(first.act, 'boton1')} />
          <DialogPrimaryAction label={second.label} onPressed={act(second.act, 'boton2')} />
        </View>
      </View>
    </DialogCard>
  )
}

const styles = StyleSheet.create({
  content: {alignItems: 'center', padding: 24, rowGap: 20},
  texts: {alignSelf: 'stretch', marginBottom: -28},
  buttons: {alignSelf: 'stretch', rowGap: 8},
})
