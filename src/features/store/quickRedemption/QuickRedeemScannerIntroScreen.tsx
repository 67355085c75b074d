/*
 * Introduces the scanner for a campaign and remembers whether the user wants to see this page
 * again. The wording depends on the kind of campaign, and the button leads on to the scanner.
 */
import {useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {CheckBox} from '@/design/controls/CheckBox'
import {OrvelButton} from '@/design/OrvelButton'
import {usePage} from '@/design/pageHandle'
import {kitGreyText} from '@/design/palette'
import {PicturePage} from '@/design/PicturePage'
import {bodyTextStyle14} from '@/design/text'
import {describeCampaign, type StoreCampaign} from './campaign'
import {logIntroDone} from './campaignEvents'
import {openQuickRedeemScanner, setScannerIntroDismissed} from './scanCampaign'

/**
 * The first text is the title of the bar. The second completes a sentence, as in "Para usar este
 * cupón".
 */
const texts = {
  coupon: ['Cupón por escáner', 'este cupón'],
  promotion: ['Promoción por escáner', 'esta promoción'],
} as const

const label = 'No volver a mostrar'

/** Explains how to scan the products of a coupon or a promotion. */
export function QuickRedeemScannerIntroScreen({route}: {route: {params: {campaign: StoreCampaign}}}) {
  const {campaign} = route.params
  const [isDismissed, setIsDismissed] = useState(false)
  const [barTitle, what] = texts[describeCampaign(campaign).kind]
  const toggle = () => {
    setIsDismissed(!isDismissed)
    // Stored at each tap on the box and not with the button, so the wish also counts if the user
    // goes back. Removing the tick stores false again.
    void setScannerIntroDismissed(!isDismissed)
  }
  // Taken during the render because a hook can't be called inside scan.
  const page = usePage()
  const scan = async () => {
    logIntroDone(campaign)
    // The page closes only once the scanner has opened. If that fails, it stays and the user can
    // try again.
    if (await openQuickRedeemScanner(campaign)) page.close()
  }
  return (
    <PicturePage
      barTitle={barTitle}
      picture="scanner_illustration.svg"
      title={`Para usar ${what},\nescanea los productos en la\ntienda`}
      text="Tu descuento estará reflejado antes de pagar."
      bottom={
        <>
          <View style={styles.row}>
            <CheckBox checked={isDismissed} onToggle={toggle} label={label} />
            <Text style={bodyTextStyle14(kitGreyText)}>{label}</Text>
          </View>
          <OrvelButton label="Continuar" wide onPressed={scan} />
        </>
      }
    />
  )
}

const styles = StyleSheet.create({row: {flexDirection: 'row', alignItems: 'center', columnGap: 12, marginBottom: 8}})
