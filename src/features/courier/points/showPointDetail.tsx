/*
 * Opens a sheet with the details of one point, which are requested when it opens. The catalogue's
 * data gives the title at once and fills in for fields that the details lack.
 */
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {Loaded} from '@/design/loading/Loaded'
import {useLoadable} from '@/design/loading/useLoadable'
import {kitBlue, kitGreyText} from '@/design/palette'
import {ask} from '@/design/questions'
import {Sheet} from '@/design/Sheet'
import {SheetHeader} from '@/design/SheetHeader'
import {bodyTextStyle14, mediumTextStyle} from '@/design/text'
import {resultOf} from '@/network/operation'
import type {Place} from '@/platform/position'
import {distanceKm, distanceText} from '@/values/distance'
import {OpenWithControl} from '@/features/stations'
import {ServiceBadges} from './NimboPointCard'
import {titleOf, type NimboPoint} from './nimboPoint'
import {lastCarrierPickup, openingHours} from './openingHours'
import {fetchNimboPointDetail, type NimboPointDetail} from './pointsApi'

/**
 * The promise settles when the sheet has been answered, so callers can wait for it. Without `from`
 * the sheet shows no distance.
 */
export const showPointDetail = (point: NimboPoint, from: Place | undefined, service: number) =>
  ask(close => <PointSheet point={point} from={from} service={service} onClose={close} />, 'sheet').answered

type PointSheetProps = {point: NimboPoint; from: Place | undefined; service: number; onClose: () => void}

function PointSheet({point, from, service, onClose}: PointSheetProps) {
  // Only the id goes into the request; the title above the loading state comes from `point` and
  // needs no answer.
  const detail = useLoadable(async () => resultOf(await fetchNimboPointDetail(point.id)))
  return (
    <Sheet onClose={onClose} radius={24} dim={0.75} style={styles.sheet}>
      <SheetHeader title={titleOf(point)} />
      <Loaded
        of={detail}
        picture="icon_map_info_circle.svg"
        title="Por el momento no podemos mostrar la información"
        text="Vuelve a intentarlo."
      >
        {known => <PointDetail point={point} detail={known} km={from && distanceKm(from, point)} service={service} />}
      </Loaded>
    </Sheet>
  )
}

type PointDetailProps = {point: NimboPoint; detail: NimboPointDetail; km?: number; service: number}

/**
 * Values from `detail` win, and `??` falls back to `point` only for missing ones: an empty list of
 * services in the details is shown as empty.
 */
function PointDetail({point, detail, km, service}: PointDetailProps) {
  const {direccion: address, horarios} = detail
  const pickup = lastCarrierPickup(horarios)
  // A `fullTime` of `false` in the details overrides `true` in the catalogue. After that come the
  // three lines for the week, or one sentence when no days are known.
  const hours =
    (horarios?.fullTime ?? point.fullTime)
      ? ['Abierto 24 horas al día']
      : (openingHours(horarios) ?? ['Por ahora no podemos mostrar su horario'])
  const grey = bodyTextStyle14(kitGreyText)
  // `km` is compared with `undefined` so that a distance of 0 still shows. The hour lines can
  // serve as keys because each starts with different days. Navigation uses the coordinates from
  // the details, while `km` was measured to those of the catalogue.
  return (
    <>
      <View>
        <Text style={grey}>{address.fulldireccion ?? point.address}</Text>
        {km !== undefined && <Text style={mediumTextStyle(kitBlue)}>{distanceText(km)}</Text>}
      </View>
      <View style={styles.group}>
        <Heading size={14}>Servicios Nimbo Express</Heading>
        <ServiceBadges services={detail.servicios ?? point.services} service={service} />
      </View>
      <View style={styles.group}>
        <Heading size={14}>Horario</Heading>
        {hours.map(line => (
          <Text key={line} style={grey}>
            {line}
          </Text>
        ))}
        {!!pickup && <Text style={grey}>{`Última recogida, ${pickup} horas`}</Text>}
      </View>
      <OpenWithControl
        latitude={address.latitud}
        longitude={address.longitud}
        isDriving
        destination={address.fulldireccion ?? point.address}
      />
    </>
  )
}

const styles = StyleSheet.create({
  sheet: {padding: 24, rowGap: 16},
  group: {rowGap: 6},
})
