import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {shareOrCopy} from '@/design/sharing'
import {bodyTextStyle16} from '@/design/text'
import {AmplitudService} from '@/platform/analytics'
import {Flag, SectionTitle} from '../parts'
import type {DestinationOption} from '../remittanceRecords'

type Summary = NonNullable<DestinationOption['resumen_formulario']>

type Props = {route: {params: {option: DestinationOption}}}

/** Lists the data that the user needs from the recipient. */
export function RecipientDataScreen({route: {params}}: Props) {
  const {option} = params
  const summary = option.resumen_formulario
  if (!summary) return <Screen title="Datos que necesito" hasCross />
  return (
    <Screen
      title="Datos que necesito"
      hasCross
      bottom={
        summary.resumen_compartir.es_exportable && (
          <OrvelButton
            label="Compartir datos"
            wide
            leadingIcon={({color}) => <Picture name="share-white.svg" width={20} height={20} color={color} />}
            onPressed={() => share(summary)}
          />
        )
      }
      contentStyle={styles.page}
    >
      <Heading size={24}>{summary.resumen_titulo}</Heading>
      <View style={styles.group}>
        <SectionTitle text="País de transferencia" />
        <View style={styles.country}>
          <Flag url={option.logo} size={24} />
          <Text style={bodyTextStyle16(kitGreyText)}>{option.label_pais}</Text>
        </View>
      </View>
      {summary.resumen_datos.map(({titulo, campos}) => (
        <View key={titulo} style={styles.group}>
          <SectionTitle text={titulo} />
          {campos.map(entry => (
            <Text key={entry} style={bodyTextStyle16(kitGreyText)}>{`• ${entry}`}</Text>
          ))}
        </View>
      ))}
    </Screen>
  )
}

async function share(summary: Summary) {
  AmplitudService.logEvent('compartirDatosDestinatarioRemesas')
  const {mensaje_texto} = summary.resumen_compartir
  await shareOrCopy(recipientDataText(summary), mensaje_texto, 'Copiamos los datos: pégalos donde quieras')
}

/** Returns the message and, below it, the groups with one entry per line. */
function recipientDataText({resumen_datos, resumen_compartir}: Summary): string {
  const groups = resumen_datos.map(({titulo, campos}) => `${titulo}\n${campos.join('\n')}`)
  return `${resumen_compartir.mensaje_texto}\n\n${groups.join('\n\n')}`
}

const styles = StyleSheet.create({
  page: {rowGap: 24},
  group: {rowGap: 8},
  country: {flexDirection: 'row', alignItems: 'center', columnGap: 8},
})
