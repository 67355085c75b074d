/*
 * Draws one card per entry of the shared carAccess() state and redraws whenever that observable
 * state changes. It loads nothing itself, so the page around it has to start the requests. An
 * entry can stand for several malls with one common status, which is why a card has several logos
 * but a single indicator. That indicator is a loader while the entry is under way, a switch if the
 * caller passed onPermit, and otherwise a result icon, with Reason adding any explanation below.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {NetworkImage} from '@/design/NetworkImage'
import {OrvelLoader} from '@/design/OrvelLoader'
import {kitCardBorder, kitGreyText, kitNavyText, kitWhite} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Switch} from '@/design/controls/Switch'
import {bodyTextStyle14, mediumTextStyle, mediumTextStyle12} from '@/design/text'
import {rendered} from '@/values/records'
import type {MallAccess} from '../parkingApi'
import {carAccess, isUnderWay} from './CarAccess'

type CarMallAccessListProps = {
  /** Turns the icons into switches with which the user changes permissions. */
  onPermit?: (access: MallAccess, isPermitted: boolean) => unknown
  /** The car is being deleted. */
  isLeaving?: boolean
}

/** The malls and whether each lets the car in. */
export const CarMallAccessList = observer(function CarMallAccessList({onPermit, isLeaving}: CarMallAccessListProps) {
  // "off" is a success for a deletion, and a failure for a registration.
  const hasWorked = ({status}: MallAccess) => status === 'ok' || (status === 'off' && isLeaving)
  // The loader is tested before the switch, so a permission cannot be flipped again while its
  // entry is under way. The switch takes its position from the status and not from the tap: it
  // stays off for every status but 'ok' until the shared state changes. With status 'off' and no
  // onPermit, the icon is a check mark if isLeaving is set and a warning triangle if not.
  return (
    <View style={styles.list}>
      {carAccess().malls.map(access => (
        <View key={access.key} style={styles.card}>
          <View style={styles.line}>
            <View style={styles.malls}>
              {access.malls.map(({name, imageUrl}, index) => (
                <View key={index} style={styles.mall}>
                  <NetworkImage url={imageUrl} placeholder="banner_placeholder.svg" fit="contain" style={styles.logo} />
                  <Text style={[mediumTextStyle(kitNavyText), styles.name]}>{name}</Text>
                </View>
              ))}
            </View>
            {isUnderWay(access) ? (
              <OrvelLoader size={25} />
            ) : onPermit ? (
              <Switch
                isOn={access.status === 'ok'}
                label={access.malls.map(({name}) => rendered(name)).join(', ')}
                onChange={isOn => onPermit(access, isOn)}
              />
            ) : (
              <Picture name={hasWorked(access) ? 'check_circle.svg' : 'alert_triangle.svg'} width={24} height={24} />
            )}
          </View>
          <Reason access={access} label={onPermit ? 'No disponibles' : 'Deshabilitado'} isSwitch={!!onPermit} />
        </View>
      ))}
    </View>
  )
})

/**
 * Explains a card's status, or renders nothing if there is nothing to explain.
 */
function Reason({
  access: {status, description},
  label,
  isSwitch,
}: {
  access: MallAccess
  label: string
  isSwitch: boolean
}) {
  const isRefused = status === 'invalid'
  // Beside a switch the description decides, so an 'invalid' entry without one shows no chip
  // either. Beside an icon the status decides, so an 'off' entry with a description stays without
  // text.
  if (isSwitch ? !description : !isRefused) return null
  return (
    <View style={styles.reason}>
      {isRefused && (
        <View style={styles.chip}>
          <Text style={mediumTextStyle12(kitWhite)}>{label}</Text>
        </View>
      )}
      {!!description && <Text style={bodyTextStyle14(kitGreyText)}>{description}</Text>}
    </View>
  )
}

const styles = StyleSheet.create({
  list: {rowGap: 12},
  card: {padding: 16, rowGap: 12, borderWidth: 1, borderColor: kitCardBorder, borderRadius: 16},
  line: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  malls: {flex: 1, rowGap: 12},
  mall: {flexDirection: 'row', alignItems: 'center', columnGap: 12},
  logo: {width: 40, height: 40},
  name: {flex: 1},
  reason: {rowGap: 8, alignItems: 'flex-start'},
  chip: {borderRadius: 24, paddingHorizontal: 10, paddingVertical: 3, backgroundColor: '#C25400'},
})
