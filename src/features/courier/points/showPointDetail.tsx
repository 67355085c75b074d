import {StyleSheet, Text, View} from 'react-native'
import {OrvelButton} from '../../../design/OrvelButton'
import {kitBlue, kitGreyText, kitNavyText} from '../../../design/palette'
import {Picture} from '../../../design/Picture'
import {ask} from '../../../design/questions'
import {Sheet} from '../../../design/Sheet'
import {SheetHeader} from '../../../design/SheetHeader'
import {bodyTextStyle14, boldTextStyle, mediumTextStyle} from '../../../design/text'
import {resultOf} from '../../../network/operation'
import type {Place} from '../../../platform/position'
import {distanceKm, formatDistanceKm} from '../../../values/distance'
import {OpenWithControl} from '../../stations'
import {ServiceBadges} from './NimboPointCard'
import {titleOf, type NimboPoint} from './nimboPoint'
import {lastPickup, openingHours} from './openingHours'
import {fetchNimboPointDetail, type NimboPointDetail} from './pointsApi'

/** All about a point; when that does not come, it can be asked for again. */
export async function showPointDetail(point: NimboPoint, from: Place | undefined, service: number): Promise<void> {
  const data = resultOf(await fetchNimboPointDetail(point.id))
  if (data) {
    const km = from && distanceKm(from, point)
    ask(close => <PointDetailSheet detail={data} km={km} service={service} onClose={close} />, 'sheet')
    return
  }
  if (await offerToLoadAgain(point)) await showPointDetail(point, from, service)
}

/** Says that nothing could be learnt of this point. */
export const offerToLoadAgain = (point: NimboPoint) =>
  ask<boolean>(answer => <NoDetailSheet title={titleOf(point)} onAnswer={answer} />, 'sheet').answered

type PointDetailSheetProps = {detail: NimboPointDetail; km?: number; service: number; onClose: () => void}

function PointDetailSheet({detail, km, service, onClose}: PointDetailSheetProps) {
  const {tipoPunto: typeName, tipoPuntoCode, nombreNimbo: name, direccion: address, horarios} = detail
  const pickup = lastPickup(horarios)
  const grey = bodyTextStyle14(kitGreyText)
  return (
    <Sheet onClose={onClose} radius={24} dim={0.75} style={styles.sheet}>
      <SheetHeader title={titleOf({typeId: Number(tipoPuntoCode), typeName, name})} />
      <View>
        <Text style={grey}>{address.fulldireccion}</Text>
        {km !== undefined && <Text style={mediumTextStyle(kitBlue)}>{`${formatDistanceKm(km)} km`}</Text>}
      </View>
      <View style={styles.group}>
        <Heading text="Servicios Nimbo Express" />
        <ServiceBadges services={detail.servicios} service={service} />
      </View>
      <View style={styles.group}>
        <Heading text="Horario" />
        {(horarios.fullTime ? ['Abierto 24 horas al día'] : openingHours(horarios)).map(line => (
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
        destination={address.fulldireccion}
      />
    </Sheet>
  )
}

const Heading = ({text}: {text: string}) => (
  <Text role="heading" style={boldTextStyle(kitNavyText)}>
    {text}
  </Text>
)

function NoDetailSheet({title, onAnswer}: {title: string; onAnswer: (asksAgain?: boolean) => void}) {
  return (
    <Sheet onClose={onAnswer} radius={24} style={styles.sheet}>
      <SheetHeader title={title} />
      <View style={styles.none}>
        <Picture name="icon_map_info_circle.svg" height={120} />
        <Text style={[bodyTextStyle14(kitGreyText), styles.centred]}>
          Por el momento no podemos mostrar la información, vuelve a intentarlo.
        </Text>
      </View>
      <OrvelButton label="Volver a cargar" wide onPressed={() => onAnswer(true)} />
    </Sheet>
  )
}

const styles = StyleSheet.create({
  sheet: {padding: 24, rowGap: 16},
  group: {rowGap: 6},
  none: {alignItems: 'center', rowGap: 12},
  centred: {textAlign: 'center'},
})
