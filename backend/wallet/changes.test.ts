/*
 * Lists changes that a user can make in the wallet and hands them to `playChanges`. An entry names
 * the operation that the change calls, may bring the phone and the back end into a fitting state
 * with `prepare`, and makes the change in `act` through the app's own functions. What `prepare`
 * finds and `act` needs goes through the variables `oldCharge` and `oldAccount`. Account and cards
 * are read from the wallet's store, so it has to be refreshed before they are used.
 */
import {people, playChanges, type Change} from '@test/playChanges'
import {bankAccountsOf} from '@/features/wallet/bankAccounts/bankAccountsOf'
import {changeBankAccount} from '@/features/wallet/bankAccounts/changeBankAccount'
import {createBusinessAccount} from '@/features/wallet/businessAccount'
import {assignPhysicalCard, createDigitalCard, sendCardPin, sendCardState} from '@/features/wallet/cards/cardsApi'
import {findLiveCard} from '@/features/wallet/cards/ownCards'
import {changeCharge} from '@/features/wallet/charges/chargesApi'
import {allMessages} from '@/features/wallet/charges/chargesAdapter'
import {walletMessages} from '@/features/wallet/charges/messages/MessagesStore'
import {sendContactData} from '@/features/wallet/contactData/sendContactData'
import {acceptUpdatedTerms} from '@/features/wallet/terms/TermsAcceptance'
import {wallet} from '@/features/wallet/WalletStore'

const own = String(people.ana)
/**
 * A function, because the list is there only after `load`; reading it earlier would throw.
 */
const bankAccount = () => bankAccountsOf(own).value![0]!
let oldCharge = ''
/**
 * Remembered before the deletion, so that `act` names the same account whatever the list holds by
 * then.
 */
let oldAccount: ReturnType<typeof bankAccount> | undefined
const openWallet = () => wallet().refresh()
const cuentaId = () => wallet().personalAccount!.cuentaId
const isOpenCharge = ({mensajeEstado, flagOrigenUsuario}: ReturnType<typeof allMessages>[number]) =>
  mensajeEstado === 'CREADA' && !!flagOrigenUsuario

const bakery = {
  numeroCuenta: 2,
  versionTerminosCondiciones: 3,
  versionPoliticaPrivacidad: 2,
  dataComercio: {
    rut_comercio: '761234560',
    tipo_comercio: 'PERSONA_JURIDICA',
    razon_social: 'Pan',
    nombre_fantasia: 'Pan',
    giro: 'Pan',
    direccion: 'Los Olmos 12',
    mail: '',
    tax_extranjero: false,
  },
}

const changes: Record<string, Change> = {
  'a kept bank account': {
    call: 'gateway_cuentabancaria_post',
    prepare: () => bankAccountsOf(own).load(),
    // Copies the first account and changes only its number, so the back end gets a complete
    // account that differs from the loaded one.
    act: () =>
      changeBankAccount('agregarCuenta', {
        owner: own,
        account: {...bankAccount(), numeroCuenta: '987654'},
      }),
  },
  'a deleted bank account': {
    call: 'gateway_cuentabancaria_post',
    async prepare() {
      await bankAccountsOf(own).load()
      oldAccount = bankAccount()
    },
    act: () => changeBankAccount('borrarCuenta', {owner: own, account: oldAccount!}),
  },
  'a blocked card of the wallet': {
    call: 'gateway_tarjetas_modificar',
    act: async () => {
      await openWallet()
      const card = findLiveCard('D')!
      const answer = await sendCardState({...card, tarjetaEstado: card.tarjetaEstadoOrvel}, 'BLOQUEADA')
      // The back end answers a block with 201 and completes it 2.5 seconds afterwards, so an
      // undecided answer is reported as 'later' and not as a finished change.
      return answer.kind === 'answer' && answer.data === 'undecided' ? 'later' : answer
    },
  },
  'terms of the wallet': {
    call: 'cuentas_terminoscondiciones_post',
    // The terms change at the back end first; the refresh then brings that to the app. The other
    // way round the app would still hold the old state.
    async prepare(phone) {
      await phone.local('wallet', {phone: people.ana, terms: 'blocking'})
      return openWallet()
    },
    act: acceptUpdatedTerms,
  },
  'the PIN of a card': {
    call: 'gateway_tarjetas_modificarpin',
    // Ana's physical card starts as ASIGNADA, in which the back end refuses a PIN.
    async prepare(phone) {
      await phone.local('card', {phone: people.ana, kind: 'F', state: 'ACTIVA'})
      return openWallet()
    },
    act: () => sendCardPin(findLiveCard('F')!.tarjetaId, '4826'),
  },
  'a new digital card': {
    call: 'gateway_tarjetas_asignar',
    // With a live digital card the back end would return that one instead of creating another, so
    // it is closed first.
    async prepare(phone) {
      await phone.local('card', {phone: people.ana, kind: 'D', state: 'CERRADA'})
      return openWallet()
    },
    act: () => createDigitalCard(cuentaId(), 3),
  },
  'a new card from a store': {
    call: 'gateway_tarjetas_asignar',
    // A live physical card with a different code would make the back end answer 2, "you already
    // have one".
    async prepare(phone) {
      await phone.local('card', {phone: people.ana, kind: 'F', state: 'CERRADA'})
      return openWallet()
    },
    // Sixteen hexadecimal digits that don't end with 0000, as the back end demands of a code.
    act: () => assignPhysicalCard(cuentaId(), 'abcdef0123456789', 3),
  },
  'a business account': {
    call: 'gateway_usuarios_comercioscuentascrear',
    prepare: openWallet,
    async act() {
      const answer = await createBusinessAccount(bakery)
      return answer.kind === 'answer' ? 'later' : answer
    },
    isBlind: true,
  },
  'a charge that is taken back': {
    call: 'gateway_mensajes_modificar',
    // Picks the first charge that Ana made herself and that is still CREADA; without one this
    // throws before `act` runs.
    async prepare() {
      oldCharge = allMessages((await walletMessages().latest())!).find(isOpenCharge)!.mensajeId
    },
    act: () => changeCharge(oldCharge, 'ELIMINADA', ''),
  },
  'where somebody lives': {
    call: 'gateway_usuario_modificar',
    prepare: openWallet,
    act: () =>
      sendContactData({
        direccion: 'Los Robles 7, Ñuñoa',
        numeroDireccion: '7',
        numeroDpto: '',
        profesion: 'Arquitecta',
        profesionOtroFlag: false,
      }),
  },
}

playChanges(changes, {hasWallet: true})
