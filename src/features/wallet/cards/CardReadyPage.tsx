/*
 * Lays out the final page of getting a card, for a digital and a physical one alike. Title,
 * description, picture and button labels come from the `introduction`, while the caller decides
 * what the two buttons do. Going back leads to the wallet's home instead of the previous step.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {kitGreyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16} from '@/design/text'
import {returnToWalletHome} from '../WalletStore'
import type {DigitalCardIntroduction, PhysicalCardIntroduction} from './cardRecords'
import {ContentPicture} from './parts'

type CardReadyPageProps = {
  /**
   * Both kinds have the same `success_view_` keys, so the page needs no distinction between them.
   */
  introduction: DigitalCardIntroduction | PhysicalCardIntroduction
  /**
   * Passed to `ContentPicture` together with the introduction's own image.
   */
  instead: string
  /**
   * Runs from the outlined button, `onContinue` from the main one below it.
   */
  onDiscounts: () => unknown
  onContinue: () => unknown
}

/** Tells the user that their new card can be used. */
export const CardReadyPage = ({introduction, instead, onDiscounts, onContinue}: CardReadyPageProps) => (
  <Screen
    hasBack={false}
    onBack={returnToWalletHome}
    contentStyle={styles.content}
    bottom={
      <View style={styles.buttons}>
        <OrvelButton
          label={introduction.success_view_secondary_btn}
          wide
          style={OrvelButtonStyle.outlined}
          onPressed={onDiscounts}
        />
        <OrvelButton label={introduction.success_view_primary_btn} wide onPressed={onContinue} />
      </View>
    }
  >
    <ContentPicture source={introduction.success_view_image} instead={instead} height={240} />
    <Heading size={24} style={styles.text}>
      {introduction.success_view_title}
    </Heading>
    <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>{introduction.success_view_description}</Text>
  </Screen>
)

const styles = StyleSheet.create({
  content: {alignItems: 'center', justifyContent: 'center', rowGap: 20},
  text: {textAlign: 'center'},
  buttons: {rowGap: 12},
})
