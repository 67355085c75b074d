import {useEffect, useState} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {OrvelTooltip} from '@/design/notices/OrvelTooltip'
import {
  hairline,
  kitDisabledText,
  kitGreyText,
  kitNavyText,
  kitOptionBorder,
  kitStepBlue,
  kitSurfaceBlue,
  kitWhite,
} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Tap} from '@/design/Tap'
import {bodyTextStyle14, captionTextStyle12, mediumTextStyle, mediumTextStyle12, subtitleTextStyle} from '@/design/text'
import {useScreenSize} from '@/design/screen'
import {connectorIconAsset} from '../cards/connectors'
import type {ChargerView, ConnectorView} from '../data'
import {connectorStatusLabel} from '../data/ordering'
import {Chevron} from './Chevron'
import {Folding} from './Folding'
import type {MapConnectorStatus} from '@/values/enumerations'

type ChargerCardProps = {
  index: string
  charger: ChargerView
  tellsSpeed: boolean
  isOpen: boolean
  onToggle: () => void
  /** `zIndex`, because the card's notices cover the cards below. */
  layer: number
  isLast: boolean
}

export function ChargerCard({
  index,
  charger: {connectors},
  tellsSpeed,
  isOpen,
  onToggle,
  layer,
  isLast,
}: ChargerCardProps) {
  const floor = connectors.find(connector => connector.floor !== undefined)?.floor
  const limit = connectors.find(connector => connector.chargeLimit !== undefined)?.chargeLimit
  const isRestricted = connectors.some(connector => connector.simultaneousCharge === false)
  const notices = [
    ...(isRestricted ? [restriction] : []),
    ...(limit === undefined
      ? []
      : [
          {
            title: `Capacidad máxima de carga ${limit}%`,
            text: `La carga finalizará automáticamente al alcanzar el ${limit}% de batería del vehículo.`,
          },
        ]),
  ]
  const {explained, toggle, close} = useExplained(notices.map(({title}) => title))
  const groups = [
    ['Con cable', connectors.filter(connector => connector.cablePresence)],
    ['Sin cable', connectors.filter(connector => connector.cablePresence === false)],
    ['Conectores', connectors.filter(connector => connector.cablePresence === undefined)],
  ] as const
  return (
    <View style={[styles.card, {zIndex: layer}, isLast && notices.length > 0 && styles.roomBelow]}>
      <Tap onPress={onToggle} expanded={isOpen} reach={0} style={styles.header}>
        <Text style={[subtitleTextStyle({color: kitNavyText}), styles.stretch]}>
          {`Cargador ${index}`}
          {floor !== undefined && <Text style={bodyTextStyle14(kitGreyText)}>{` · Piso ${floor}`}</Text>}
        </Text>
        <Chevron isOpen={isOpen} size={20} />
      </Tap>
      {notices.map(({title, text}, place) => (
        <Notice
          key={title}
          title={title}
          text={text}
          isExplained={explained.includes(title)}
          isLast={place === notices.length - 1}
          onToggle={() => toggle(title)}
          onClose={close}
        />
      ))}
      <Folding isOpen={isOpen}>
        <View style={styles.connectors}>
          {groups.map(
            ([title, group]) =>
              !!group.length && (
                <View key={title} style={styles.group}>
                  <Text style={bodyTextStyle14(kitGreyText)}>{title}</Text>
                  {group.map(connector => (
                    <ConnectorRow key={connector.code} {...connector} tellsSpeed={tellsSpeed} />
                  ))}
                </View>
              ),
          )}
        </View>
      </Folding>
    </View>
  )
}

const restriction = {
  title: 'Restricción en cargas simultáneas',
  text: 'En conectores del mismo tipo (DC o AC) no es posible realizar una carga simultánea',
}

const noticeMs = 5000

/**
 * Returns which notices are explained: all at first, then those that the user taps. All explanations close after some
 * seconds.
 */
function useExplained(titles: string[]) {
  const [explained, setExplained] = useState(titles)
  useEffect(() => {
    if (!explained.length) return
    const timer = setTimeout(() => setExplained([]), noticeMs)
    return () => clearTimeout(timer)
  }, [explained])
  return {
    explained,
    toggle: (title: string) =>
      setExplained(explained.includes(title) ? explained.filter(other => other !== title) : [...explained, title]),
    close: () => setExplained([]),
  }
}

type NoticeProps = {
  title: string
  text: string
  isExplained: boolean
  /** The explanation of the last notice covers the content below; others push the next notice down. */
  isLast: boolean
  onToggle: () => void
  onClose: () => void
}

function Notice({title, text, isExplained, isLast, onToggle, onClose}: NoticeProps) {
  const {width} = useScreenSize()
  return (
    <View style={[styles.notice, isExplained && styles.above]}>
      <Tap onPress={onToggle} expanded={isExplained} reach={0} style={styles.noticeTitle}>
        <Picture name="info_circle.svg" width={16} height={16} color={kitGreyText} />
        <Text style={[captionTextStyle12(kitGreyText), styles.stretch]}>{title}</Text>
      </Tap>
      {isExplained && (
        <View style={isLast ? styles.bubble : styles.bubbleBetween}>
          <Tap onPress={onClose} reach={0}>
            <OrvelTooltip
              arrowPosition="TOP_LEFT"
              color={kitStepBlue}
              radius={8}
              width={Math.min(width * 0.89, 400)}
              arrowSize={16}
              // Points at the icon above.
              cornerOffset={{x: 17, y: 0}}
              content={<Text style={bodyTextStyle14(kitWhite)}>{text}</Text>}
            />
          </Tap>
        </View>
      )}
    </View>
  )
}

const chipColors: Record<MapConnectorStatus, string> = {
  available: '#0FAF8F',
  inUse: kitStepBlue,
  unavailable: kitOptionBorder,
  unknown: kitDisabledText,
}

/** Kilowatts from which on a connector counts as fast. */
const fastFrom = 50

function ConnectorRow({type, name, status, price, power, tellsSpeed}: ConnectorView & {tellsSpeed: boolean}) {
  return (
    <View style={styles.connector}>
      <View style={styles.type}>
        <Picture
          name={connectorIconAsset(type)}
          width={28}
          height={28}
          color={status === 'unavailable' ? kitDisabledText : kitNavyText}
        />
      </View>
      <View style={styles.stretch}>
        <View style={styles.line}>
          <Text style={mediumTextStyle(kitNavyText)}>{name}</Text>
          <View style={[styles.status, {backgroundColor: chipColors[status]}]}>
            <Text style={mediumTextStyle12(kitWhite)}>{connectorStatusLabel(status)}</Text>
          </View>
        </View>
        <View style={styles.line}>
          <Picture name="icon_usd.svg" width={16} height={16} />
          <Text style={captionTextStyle12(kitGreyText)}>{price === undefined ? '—' : `$${price}/kWh`}</Text>
          <Picture name="icon_flash.svg" width={16} height={16} />
          <Text style={[captionTextStyle12(kitGreyText), styles.stretch]}>
            {power ? power + (tellsSpeed ? ` (${parseInt(power) >= fastFrom ? 'rápido' : 'semi rápido'})` : '') : '—'}
          </Text>
        </View>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  stretch: {flex: 1},
  card: {borderWidth: 1, borderColor: hairline, borderRadius: 16},
  // For the explanation, which would hide the button below while the card is closed.
  roomBelow: {marginBottom: 44},
  header: {flexDirection: 'row', alignItems: 'center', minHeight: 52, paddingHorizontal: 16},
  notice: {paddingHorizontal: 16, paddingBottom: 12},
  above: {zIndex: 1},
  noticeTitle: {flexDirection: 'row', alignItems: 'center', columnGap: 6},
  bubble: {position: 'absolute', top: 28, left: -9},
  bubbleBetween: {marginTop: 12, marginLeft: -25, marginRight: -25},
  connectors: {rowGap: 16, paddingHorizontal: 16, paddingBottom: 16},
  group: {rowGap: 8},
  connector: {
    flexDirection: 'row',
    columnGap: 12,
    padding: 12,
    borderWidth: 1,
    borderColor: hairline,
    borderRadius: 12,
  },
  type: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    backgroundColor: kitSurfaceBlue,
  },
  line: {flexDirection: 'row', alignItems: 'center', columnGap: 6, minHeight: 22},
  status: {paddingHorizontal: 8, paddingVertical: 1, borderRadius: 12},
})
