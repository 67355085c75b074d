/*
 * Lays out the page on which users see and change their own data. The controller holds what is
 * typed; the fields read from it and call its methods, while the national ID and telephone number
 * come straight from the session's record and cannot be edited. Opening and closing the page is
 * reported to the controller, which uses this to decide when to discard typed text. Saving,
 * leaving, signing out and deleting the account are handed to other modules.
 */
import {observer} from 'mobx-react-lite'
import {useLayoutEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import {InitialsAvatar} from '@/design/pictures/InitialsAvatar'
import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {Screen} from '@/design/Screen'
import {scaledDimension} from '@/design/text'
import {TextField} from '@/design/TextField'
import {useIsKeyboardOpen} from '@/design/fields/useKeyboardHeight'
import {userDataState} from '@/session/appState'
import {openAccountDeletion} from '../deletion/openAccountDeletion'
import {BirthDateField} from '../fields/BirthDateField'
import {signOut} from '../signOut'
import {formatPhone} from '@/values/phones'
import {formatRut} from '@/values/rut'
import {nameLetters} from '@/values/inputChecks'
import {TextLink} from '../TextLink'
import {GenderField} from './GenderField'
import {ProfileEmailField} from './ProfileEmailField'
import {profileForm, type ProfileFormController} from './ProfileFormController'

export const ProfilePage = observer(function ProfilePage() {
  const form = profileForm()
  // Each open needs its close, because the controller counts open pages and resets the text when
  // the first one opens. A layout effect runs before the screen is painted, so text left from an
  // earlier visit does not flash up. `close` can be returned bare because the controller binds its
  // methods.
  useLayoutEffect(() => {
    form.open()
    return form.close
  }, [form])
  // Read from the observable record, so a reload of the user's data updates these fields as well.
  const {rut, telefono} = userDataState.current.usuario
  return (
    <Screen
      title="Perfil"
      onBack={form.confirmLeaveProfile}
      action={<TextLink text="Cerrar sesión" onPress={signOut} />}
      bottom={<SaveButton form={form} />}
    >
      <InitialsAvatar names={[form.name, form.surname]} />
      {scaledDimension(0.5)}
      <ProfileTextField label="Nombre" value={form.name} onChange={form.typeName} />
      {scaledDimension(0.5)}
      <ProfileTextField label="Apellidos" value={form.surname} onChange={form.typeSurname} />
      {scaledDimension(0.5)}
      <View style={styles.pair}>
        <View style={styles.half}>
          <ProfileTextField label="Rut" value={formatRut(rut)} />
        </View>
        <View style={styles.half}>
          <BirthDateField
            label="Fecha de Nacimiento"
            hint="Ingresa tu fecha de nacimiento"
            value={form.birthDate}
            onChange={form.setBirthDate}
          />
        </View>
      </View>
      {scaledDimension(0.5)}
      <GenderField gender={form.gender} onChoose={form.selectGender} />
      {scaledDimension(0.5)}
      <ProfileEmailField form={form} />
      {scaledDimension(0.5)}
      <ProfileTextField label="Celular" value={telefono ? formatPhone(telefono) : '—'} />
      <DeletionButton />
    </Screen>
  )
})

type ProfileTextFieldProps = {
  label: string
  value: string
  /** Without it the field is read-only. */
  onChange?: (text: string) => void
}

/**
 * An empty value shows the error even in a read-only field. The page therefore passes "—" when
 * there is no telephone number.
 */
function ProfileTextField({value, onChange, ...field}: ProfileTextFieldProps) {
  return (
    <TextField
      {...field}
      value={value}
      onChange={text => onChange?.(text)}
      disabled={!onChange}
      allowed={nameLetters}
      capitalize="words"
      submitKey="next"
      maxLength={30}
      error={value ? undefined : 'Este campo no puede ser vacio'}
    />
  )
}

/**
 * An observer of its own, so that a change of saveEnabled renders the button without the whole
 * page. A null handler disables it, for example while the surname is empty or the address
 * unproved.
 */
const SaveButton = observer(function SaveButton({form}: {form: ProfileFormController}) {
  return <OrvelButton label="Guardar" wide onPressed={form.saveEnabled ? form.saveProfile : null} />
})

function DeletionButton() {
  // The hook must run before the early return, since React needs the same hooks at every
  // rendering.
  const isKeyboardOpen = useIsKeyboardOpen()
  if (isKeyboardOpen) return null
  return (
    <View style={styles.deletion}>
      <OrvelButton
        label="Eliminar cuenta"
        height={44}
        style={OrvelButtonStyle.removal}
        onPressed={openAccountDeletion}
      />
    </View>
  )
}

/**
 * The two halves share the row equally, with a gap of 12 between them.
 */
const styles = StyleSheet.create({
  pair: {flexDirection: 'row', columnGap: 12},
  half: {flex: 1},
  // Places the entry at the bottom edge of tall screens.
  deletion: {marginTop: 'auto', paddingTop: 16},
})
