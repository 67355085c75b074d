/*
 * Asks the user to confirm joining the carbon programme, and activates it only after a
 * confirmation. The sheet itself changes nothing: it reports an answer, and openActivationSheet
 * acts on it.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {CloseControl} from '@/design/controls/CloseControl'
import {InlineLink} from '@/design/controls/InlineLink'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {bodyTextStyle14, bodyTextStyle16} from '@/design/text'
import {AppConfig} from '@/network/endpoints'
import {AmplitudService} from '@/platform/analytics'
import {activateCarbonProgramme} from './programme'

/** `origin` tells analytics which page opened the sheet. */
export async function openActivationSheet(origin: string): Promise<void> {
  // Logged when the sheet opens, so the event also counts users who then close it without
  // confirming.
  AmplitudService.logEvent('activarProgramaCompHuella', {origen: origin})
  const isConfirmed = await ask<boolean>(answer => <CarbonActivationSheet onAnswer={answer} />, 'sheet').answered
  // Awaited, so the caller's promise settles after the activation has ended, and a rejection
  // reaches the caller.
  if (isConfirmed) await activateCarbonProgramme()
}

/**
 * The confirm button answers true. Closing the sheet goes through the same callback, whose
 * argument is optional, and an answer of undefined counts as a no.
 */
function CarbonActivationSheet({onAnswer}: {onAnswer: (isConfirmed?: boolean) => void}) {
  return (
    <Sheet onClose={onAnswer} label="¡Súmate al cambio!">
      <Picture name="image_modal_activate_footprint.svg" width="100%" height={176} fit="cover" />
      <CloseControl on="picture" place={{top: 16, right: 16}} />
      <View style={styles.content}>
        <Heading size={24}>¡Súmate al cambio!</Heading>
        <Text style={bodyTextStyle16(kitGreyText)}>Activa el programa y juntos disminuyamos tu impacto ambiental.</Text>
        <Text style={bodyTextStyle14(kitGreyText)}>
          Al confirmar estarás aceptando nuestros{' '}
          <InlineLink text="términos y condiciones" link={AppConfig.carbonTermsUrl} />
        </Text>
        <OrvelButton label="Confirmar activación" wide onPressed={() => onAnswer(true)} />
      </View>
    </Sheet>
  )
}

const styles = StyleSheet.create({content: {padding: 24, rowGap: 16}})
