/*
 * Lists changes to an account for `playChanges`, each made with the app's own API functions. An
 * entry names the backend call it leads to and the function that makes the change, and some name a
 * user or a preparation. Preparations put the backend into the needed state and leave a code in
 * the shared `code` variable or a session in the shared `credentials`, so they have to run before
 * `act`.
 */
import {people, playChanges, type Change} from '@test/playChanges'
import {credentials} from '@/network/credentials'
import {userDataState} from '@/session/appState'
import {deleteAccount, requestDeletionOtp} from '@/features/account/deletion/deletionApi'
import {linkedDevices} from '@/features/account/devices/LinkedDevicesState'
import {requestMailCode, sendMailCode, sendProfile} from '@/features/account/profile/profileApi'
import {saveNewPassword} from '@/features/account/recovery/password/passwordRecoveryApi'
import {createAccount} from '@/features/account/registration/registrationApi'
import {acceptPendingTerms} from '@/features/account/terms/termsApi'
import {Phone} from '../test/client'

/** Returns a new phone that has proven this number, on which no user is signed in. */
async function proveNumber(url: string, number: number) {
  // The order matters: registering begins the session for which the number is then proven.
  const phone = new Phone(url)
  await phone.register()
  await phone.provePhone(number)
  return phone
}

/**
 * Changes the shared object in place, so modules that imported `credentials` see the new session
 * too.
 */
const switchTo = ({token, secret}: Phone) => void Object.assign(credentials, {accessToken: token, secret})

/**
 * Filled by `prepare` and read when `act` is called, not when the table is built.
 */
let code = ''

const changes: Record<string, Change> = {
  profile: {call: 'usuario', act: () => sendProfile({nombre: 'Anita', apellido: 'Soto'})},
  terms: {who: 'carla', call: 'parametros', act: () => acceptPendingTerms(userDataState.legalTerms)},
  'the code for a new e-mail': {
    who: 'bruno',
    call: 'validarmail',
    async prepare(phone) {
      await requestMailCode('bruno@otro.cl')
      code = await phone.lastCode('bruno@otro.cl')
    },
    act: () => sendMailCode(code, 'bruno@otro.cl'),
  },
  // A new password ends all sessions of Diego, so his later changes sign in again.
  'a new password': {
    who: 'diego',
    call: 'contrasena',
    // Ignores the phone it is given: a forgotten password is replaced from a session that has
    // proven the number, without a signed-in user.
    async prepare(_, url) {
      const phone = await proveNumber(url, people.diego)
      await phone.security('ingreso/tokenmail')
      code = await phone.lastCode('diego.perez@correo.cl')
      switchTo(phone)
    },
    act: () => saveNewPassword(code, 'una clave nueva'),
    isBlind: true,
  },
  'a new account': {
    call: 'usuario',
    // The e-mail and RUT are sent beforehand, because `createAccount` passes only the name, birth
    // date, terms and password.
    async prepare(_, url) {
      const phone = await proveNumber(url, 56966666661)
      await phone.security('ingreso/mail', {mail: 'fer@correo.cl'})
      await phone.security('ingreso/rut', {rut: '192846358', numeroSerieRut: ''})
      switchTo(phone)
    },
    act: () =>
      createAccount({
        nombre: 'Fernanda',
        apellido: 'Ríos',
        fechaNacimiento: '1999-05-17',
        tyc: {versionAppOrvel: 4, versionPoliticaPrivacidad: 3},
        password: 'una clave larga',
      }),
    isBlind: true,
  },
  'a deleted account': {
    call: 'usuarioeliminarconfirma',
    async prepare(_, url) {
      const phone = await new Phone(url).signIn({phone: people.diego})
      // Has to come before the request for the code, which the app sends with the current
      // credentials.
      switchTo(phone)
      await requestDeletionOtp('sms')
      code = await phone.lastCode(String(people.diego))
    },
    act: () => deleteAccount({otp: code, motivoEliminacion: '', comentarioEliminacion: ''}, false),
    isBlind: true,
  },
  'a browser that is signed out': {
    call: 'telefonotokenrevoke',
    // This is the Chrome session that the backend seeds for `ana`.
    act: () => linkedDevices().revoke('session', 'sesion-1'),
  },
  'a browser that is signed in': {
    call: 'telefonosesionqr',
    // Opens a waiting browser, whose code the phone then links.
    async prepare(phone) {
      code = String((await phone.local('browser', {browser: 'Firefox'})).body.qr)
    },
    act: () => linkedDevices().link(code),
  },
}

playChanges(changes)
