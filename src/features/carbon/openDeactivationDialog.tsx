/*
 * Asks the user to confirm leaving the carbon programme, showing this year's compensation as
 * recycled bottles. The dialog itself changes nothing: the request, the second analytics event and
 * the navigation happen in the programme's own function, after the primary button is chosen.
 */
import {StyleSheet, Text} from 'react-native'
import {showConfirm} from '@/design/dialogs'
import {DialogImage} from '@/design/overlays/dialogParts'
import {kitGreyText, kitNavyText} from '@/design/palette'
import {bodyTextStyle16, titleTextStyle16} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {withThousandsDots} from '@/values/thousands'
import {bottlesCompensated} from './carbonCalculator'
import {deactivateCarbonProgramme} from './programme'

/** Asks for confirmation, with what the user has compensated so far. */
export async function openDeactivationDialog(): Promise<void> {
  // Counts openings of the dialog, whatever the user then chooses.
  AmplitudService.logEvent('desactivarHuella')
  // The number of bottles is read once, as the dialog is built: 1000 kg this year give 8339.171,
  // shown as "8.339".
  const choice = await showConfirm({
    topControl: <DialogImage asset="icon_huella_de_carbono.svg" />,
    title: '¿Quieres desactivar tu aporte?',
    picture: (
      <Text style={[bodyTextStyle16(kitGreyText), styles.text]}>
        Hasta ahora, has ayudado a{' '}
        <Text style={titleTextStyle16(kitNavyText)}>
          {`compensar el equivalente a reciclar ${withThousandsDots(bottlesCompensated())} botellas de plástico.`}
        </Text>
      </Text>
    ),
    secondaryLabel: 'Salir',
    primaryLabel: 'Desactivar',
  })
  // Any other outcome leaves the programme as it was. The change is awaited, so the returned
  // promise settles after it has ended.
  if (choice === 'primary') await deactivateCarbonProgramme()
}

const styles = StyleSheet.create({text: {marginBottom: 32, textAlign: 'center'}})
