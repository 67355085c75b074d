import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {ChoiceGroup} from '@/design/controls/ChoiceGroup'
import {Notice} from '@/design/notices/Notice'
import {Loaded} from '@/design/loading/Loaded'
import {Outdated} from '@/design/loading/Outdated'
import {OrvelButton} from '@/design/OrvelButton'
import {
  kitBannerBlue,
  kitCardBorder,
  kitDisabledFill,
  kitDisabledText,
  kitGreyText,
  kitNavyText,
  kitOptionBorder,
  kitStepBlue,
  kitToastNavy,
  kitWhite,
  markGreen,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, bodyTextStyle16, captionTextStyle12, subtitleTextStyle} from '@/design/text'
import {OrvelToastController} from '@/design/toast'
import type {StatusCharge} from '@/values/enumerations'
import {rendered} from '@/values/records'
import type {ConnectorView} from '../evApi'
import {AmbrelHelpAction, EvPaymentMethod} from '../parts'
import {TermsAcceptanceRow} from '../TermsAcceptanceRow'
import type {ChargeStepProps} from './AmbrelController'
import {connectorKey, isFree} from './ChosenCharger'
import {groupConnectorsByCable} from './connectorGroups'

export const ConnectorSelection = observer(function ConnectorSelection({controller}: ChargeStepProps) {
  const {charger, method, canStart, hasAcceptedTerms, ticksTerms, termsUrl} = controller
  const {known} = charger
  // The charger is polled every few seconds, so that no loading state is shown.
  const {hasFailed, answeredAt, load} = charger.charger
  const encourage = () => {
    if (controller.ticksTerms && controller.canStart) OrvelToastController.show('¡Ya puedes iniciar tu carga!')
  }
  const start = () => {
    OrvelToastController.hide()
    return controller.beginCharge()
  }
  return (
    <Screen
      title="Conectores"
      onBack={controller.leave}
      action={<AmbrelHelpAction />}
      bottom={
        <>
          {!hasAcceptedTerms && (
            <TermsAcceptanceRow
              isTicked={ticksTerms}
              link={termsUrl}
              onToggle={() => {
                controller.toggleTerms()
                encourage()
              }}
            />
          )}
          <OrvelButton label="Iniciar carga" wide onPressed={canStart ? start : null} />
        </>
      }
      contentStyle={styles.content}
    >
      {!!known?.name && (
        <View style={styles.name}>
          <Text style={bodyTextStyle14(kitNavyText)}>{known.name}</Text>
        </View>
      )}
      {!!known?.limit && <Notice>{`Capacidad máxima de carga ${known.limit}% de batería del vehículo.`}</Notice>}
      {known?.isShared && (
        <Notice kind="warning">Restricción en cargas simultáneas, para conectores del mismo tipo (DC o AC).</Notice>
      )}
      {known?.connectors.length ? (
        groupConnectorsByCable(known.connectors).map(({title, connectors}) => (
          <ChoiceGroup key={title} label={title} style={styles.group}>
            <Heading size={14} weight={500}>
              {title}
            </Heading>
            {connectors.map(connector => (
              <ConnectorCard
                key={connectorKey(connector)}
                connector={connector}
                isChosen={connector === charger.connector}
                onPress={() => {
                  charger.toggle(connector)
                  encourage()
                }}
              />
            ))}
          </ChoiceGroup>
        ))
      ) : (
        <Loaded of={charger.charger} title="Error al obtener cargadores">
          {() => <Text style={[bodyTextStyle16(kitGreyText), styles.none]}>No hay cargadores</Text>}
        </Loaded>
      )}
      <EvPaymentMethod method={method} onChoose={controller.chooseMethod} />
      {/* Comes and goes with each request that fails, so that it must not move the connectors. */}
      {!!known?.connectors.length && <Outdated of={{hasFailed, answeredAt, load, isLoading: false}} />}
    </Screen>
  )
})

const badges: Partial<Record<StatusCharge, {label: string; color: string}>> = {
  available: {label: 'Libre', color: markGreen},
  conected: {label: 'Libre', color: markGreen},
  inUse: {label: 'En uso', color: kitStepBlue},
}
const idle = {label: 'Inactivo', color: '#C8D1E7'}

type ConnectorCardProps = {connector: ConnectorView; isChosen: boolean; onPress: () => unknown}

function ConnectorCard({connector, isChosen, onPress}: ConnectorCardProps) {
  const {name, picture, state, price = '—', kilowatts = '—', speed, number = '—'} = connector
  const isOn = state in badges
  const badge = badges[state] ?? idle
  const small = captionTextStyle12(isOn ? kitGreyText : kitDisabledText)
  return (
    <Tap
      role="radio"
      checked={isChosen}
      label={`Conector ${number}, ${rendered(name)}, ${badge.label}`}
      onPress={isFree(state) ? onPress : undefined}
      reach={0}
      style={[styles.card, isChosen && styles.chosen]}
    >
      <View style={styles.number}>
        <Text style={captionTextStyle12(kitWhite)}>{number}</Text>
      </View>
      <View style={styles.plate}>
        <Picture name={picture} width={32} height={32} color={isOn ? kitGreyText : kitDisabledText} />
      </View>
      <View style={styles.texts}>
        <View style={styles.line}>
          <Text style={[subtitleTextStyle({color: isOn ? kitNavyText : kitDisabledText}), styles.shrinks]}>{name}</Text>
          <View style={[styles.badge, {backgroundColor: badge.color}]}>
            <Text style={captionTextStyle12(kitWhite)}>{badge.label}</Text>
          </View>
        </View>
        <View style={styles.line}>
          <Picture name={isOn ? 'usd_disabled.svg' : 'usd_unavailable.svg'} width={16} height={16} />
          <Text style={small}>{price}</Text>
          <Picture name={isOn ? 'flash_disabled.svg' : 'flash_unavailable.svg'} width={16} height={16} />
          <Text style={[small, styles.shrinks]}>{`${kilowatts} kW${speed && ` (${speed})`}`}</Text>
        </View>
      </View>
      {isFree(state) ? (
        <Picture
          name={isChosen ? 'lib/assets/radio_button_filled.png' : 'lib/assets/radio_button_unfilled.png'}
          width={20}
          height={20}
        />
      ) : (
        <View style={styles.taken} />
      )}
    </Tap>
  )
}

const styles = StyleSheet.create({
  content: {rowGap: 16},
  name: {
    alignSelf: 'center',
    paddingHorizontal: 16,
    paddingVertical: 6,
    borderRadius: 16,
    backgroundColor: kitBannerBlue,
  },
  group: {rowGap: 16},
  none: {textAlign: 'center', marginVertical: 24},
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    columnGap: 12,
    padding: 16,
    borderWidth: 1,
    borderColor: kitCardBorder,
    borderRadius: 16,
    backgroundColor: kitWhite,
  },
  chosen: {borderColor: kitStepBlue},
  number: {
    position: 'absolute',
    top: -8,
    left: 10,
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 6,
    backgroundColor: kitToastNavy,
  },
  plate: {padding: 6, borderRadius: 12, backgroundColor: kitBannerBlue},
  texts: {flex: 1, rowGap: 6},
  line: {flexDirection: 'row', alignItems: 'center', columnGap: 6},
  badge: {paddingHorizontal: 8, paddingVertical: 2, borderRadius: 12},
  shrinks: {flexShrink: 1, minWidth: 0},
  taken: {
    width: 20,
    height: 20,
    borderWidth: 1,
    borderColor: kitOptionBorder,
    borderRadius: 10,
    backgroundColor: kitDisabledFill,
  },
})
