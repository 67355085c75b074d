/*
 * Shows a campaign with one chooser for each of its product groups, and two buttons that stay
 * disabled until every group has a product. The choices live in a QuickRedeemSelection that the
 * screen creates and hands to the choosers. They write to it, and the buttons call its methods,
 * which fill the cart and navigate. The picture in the header is exported because the scanner's
 * overlay shows it too.
 */
import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {closeRoute, openRoute} from '@/design/navigation'
import {NetworkImage} from '@/design/NetworkImage'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {OrvelInfoBanner} from '@/design/notices/OrvelInfoBanner'
import {kitNavyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle16} from '@/design/text'
import {useTapPause} from '@/design/useTapPause'
import {useStore} from '../useStore'
import {describeCampaign, type StoreCampaign} from './campaign'
import {logDetailOpened, logSelectionLeft} from './campaignEvents'
import {ComboGroupChooser} from './ComboGroupChooser'
import {QuickRedeemSelection} from './QuickRedeemSelection'

/** Lets the user choose the products of a coupon or a promotion from the menu. */
export const CampaignDetailScreen = observer(function CampaignDetailScreen({
  route,
}: {
  route: {params: {campaign: StoreCampaign}}
}) {
  const {campaign} = route.params
  const visit = useStore()
  // Created once by the initializer, so the choices outlast later renders. Building it directly in
  // the body would start an empty selection on each render.
  const [selection] = useState(() => new QuickRedeemSelection(visit, campaign))
  // A section that folds after a choice moves those below it up. The pause begins at that moment
  // and covers the whole group of choosers, so that a quick second tap doesn't land on a product
  // that has just moved under the finger.
  const {pauseTaps, pausedTaps} = useTapPause()
  const leave = () => {
    closeRoute()
    logSelectionLeft(campaign)
  }
  // Reading isComplete during the render is what makes the observer draw the buttons again after
  // the last choice. The methods can be passed on without a wrapper because the selection binds
  // them.
  const whenComplete = (action: () => void) => (selection.isComplete ? action : undefined)
  return (
    <Screen
      title={visit.store.ubicacionNombreApp}
      onBack={leave}
      bottom={
        <View style={styles.buttons}>
          <OrvelButton
            label="Agregar otros productos"
            wide
            style={OrvelButtonStyle.text}
            onPressed={whenComplete(selection.addOtherProducts)}
          />
          <OrvelButton label="Continuar al carro" wide onPressed={whenComplete(selection.continueToCart)} />
        </View>
      }
    >
      <CampaignHeader campaign={campaign} />
      <View {...pausedTaps}>
        {campaign.productos.map((skus, index) => (
          <ComboGroupChooser key={index} skus={skus} selection={selection} group={index} onFold={pauseTaps} />
        ))}
      </View>
    </Screen>
  )
})

/**
 * Text and title come from describeCampaign, since coupons and promotions keep them under
 * different keys.
 */
function CampaignHeader({campaign}: {campaign: StoreCampaign}) {
  const {text, detailTitle} = describeCampaign(campaign)
  return (
    <View style={styles.header}>
      <Heading size={16} weight={500}>
        {detailTitle}
      </Heading>
      <View style={styles.row}>
        <CampaignImage campaign={campaign} />
        <Text style={[bodyTextStyle16(kitNavyText), styles.grows]}>{text}</Text>
      </View>
      <OrvelInfoBanner iconName="info_circle.svg" text="Recibirás el descuento antes de pagar." />
    </View>
  )
}

/** The picture of a campaign, which opens its details. */
export function CampaignImage({campaign}: {campaign: StoreCampaign}) {
  // Passes showsAction as false, because the user is already on the way to using this campaign
  // when the picture is tapped.
  const open = () => {
    openRoute('/tindra/promocion', {campaign, showsAction: false})
    logDetailOpened(campaign)
  }
  return (
    <Tap onPress={open} label={`Ver ${describeCampaign(campaign).detailTitle.toLowerCase()}`} reach={0}>
      <NetworkImage url={campaign.codigoImagenGrande} placeholder="lib/assets/noimagen5.png" style={styles.image} />
    </Tap>
  )
}

const styles = StyleSheet.create({
  buttons: {rowGap: 4},
  header: {rowGap: 16, marginBottom: 24},
  row: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  grows: {flex: 1},
  image: {width: 80, height: 80, borderRadius: 12},
})
