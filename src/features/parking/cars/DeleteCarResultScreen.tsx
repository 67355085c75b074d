/*
 * Follows the removal of a deleted car from the malls and tells how it ended. The plate selects
 * what is followed, and the name appears in the texts. All of the page derives from the shared
 * carAccess() state, so it moves from waiting to its final wording without any state of its own.
 */
import {observer} from 'mobx-react-lite'
import {StyleSheet, Text, View} from 'react-native'
import {Heading} from '@/design/Heading'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelLoader} from '@/design/OrvelLoader'
import {kitGreyText} from '@/design/palette'
import {Picture} from '@/design/Picture'
import {Screen} from '@/design/Screen'
import {bodyTextStyle16} from '@/design/text'
import {SectionTitle} from '../parkingParts'
import {loadParkingHome} from '../start/loadParkingHome'
import {carAccess} from './CarAccess'
import {CarMallAccessList} from './CarMallAccessList'
import {useMallAccess} from './useMallAccess'

export const DeleteCarResultScreen = observer(function DeleteCarResultScreen({
  route: {
    params: {plate, name},
  },
}: {
  route: {params: {plate: string; name: string}}
}) {
  useMallAccess(plate, 'delete')
  const {malls, isUnderWay, isLost} = carAccess()
  // An empty list means that no mall knows the car any more.
  const isGone = !malls.length || malls.some(({status}) => status === 'ok')
  // Being under way takes precedence over the outcome. The list may be empty or contain an 'ok'
  // before the work is finished, and the page must not announce a result by then.
  const [picture, title, text, heading] = isUnderWay
    ? [
        '',
        'Estamos eliminando el registro de tu auto',
        isLost ? '' : 'Por favor, no salgas de la app',
        'Deshabilitando estacionamientos',
      ]
    : isGone
      ? [
          'register_success.svg',
          `El registro de tu auto ${name} ha sido eliminado`,
          'Puedes volver a agregar otro auto cuando quieras.',
          'Estacionamientos deshabilitados',
        ]
      : [
          'warning_parking.svg',
          `Tu auto ${name} no pudo ser eliminado`,
          'Por favor, inténtalo nuevamente',
          'Estacionamientos',
        ]
  // The button is disabled while the removal is under way, so the user waits for the outcome. If
  // the result is lost, it works again even though the entries are still under way, so nobody is
  // stuck here. With an empty list it reads "Continuar" from the start, though still disabled.
  return (
    <Screen
      hasBack={false}
      onBack={() => {}}
      bottom={
        <OrvelButton
          label={isGone ? 'Continuar' : 'Volver al inicio'}
          wide
          onPressed={isUnderWay && !isLost ? null : () => loadParkingHome()}
        />
      }
      contentStyle={styles.content}
    >
      <View style={styles.head}>
        {picture ? <Picture name={picture} width={180} height={140} /> : <OrvelLoader size={96} />}
        <Heading size={24} style={styles.centred}>
          {title}
        </Heading>
        <Text style={[bodyTextStyle16(kitGreyText), styles.centred]}>{text}</Text>
      </View>
      {malls.length > 0 && <SectionTitle title={heading} />}
      <CarMallAccessList isLeaving />
    </Screen>
  )
})

const styles = StyleSheet.create({
  content: {rowGap: 16, paddingTop: 48},
  head: {alignItems: 'center', rowGap: 16, marginBottom: 16},
  centred: {maxWidth: '100%', textAlign: 'center'},
})
