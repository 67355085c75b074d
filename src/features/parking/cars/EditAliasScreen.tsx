/*
 * Lets the user rename a car that is looked up by plate in the parking home state. Saving is
 * handed to saveCarAlias(), and a car that is no longer found is replaced by the GoneCar page.
 */
import {observer} from 'mobx-react-lite'
import {useState} from 'react'
import {StyleSheet, Text} from 'react-native'
import {OrvelButton} from '@/design/OrvelButton'
import {kitNavyText} from '@/design/palette'
import {Screen} from '@/design/Screen'
import {subtitleTextStyle} from '@/design/text'
import {TextField} from '@/design/TextField'
import {parkingHome} from '../ParkingHome'
import {saveCarAlias} from './carActions'
import {GoneCar} from './GoneCar'
import {openCarDetail} from './openCarDetail'

type Props = {route: {params: {plate: string}}}

export const EditAliasScreen = observer(function EditAliasScreen({route: {params}}: Props) {
  const car = parkingHome().findCar(params.plate)
  // The car's alias is just the starting value, so a reload does not overwrite what is being
  // typed. The hook has to run before the return for a missing car, because hooks must be called
  // in the same order on every render.
  const [alias, setAlias] = useState(car?.alias ?? '')
  if (!car) return <GoneCar />
  // Neither a blank alias nor the present one can be saved.
  const canSave = !!alias.trim() && alias !== car.alias
  return (
    <Screen
      title="Editar alias"
      onBack={() => openCarDetail(car)}
      bottom={<OrvelButton label="Guardar" wide onPressed={canSave ? () => saveCarAlias(car, alias) : null} />}
      contentStyle={styles.content}
    >
      <Text style={subtitleTextStyle({color: kitNavyText})}>Ingresa un nuevo alias</Text>
      <TextField label="Alias" value={alias} onChange={setAlias} maxLength={30} submitKey="done" />
    </Screen>
  )
})

const styles = StyleSheet.create({content: {rowGap: 24, paddingTop: 16}})
