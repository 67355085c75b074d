/*
 * Lists changes that the app can make for a user, from bill accounts to charging plans, and hands
 * the table to playChanges. An entry performs its change through the app's own function in `act`,
 * names the request concerned in `call`, and may set up data in `prepare`. The stores and the
 * variables of this module carry that data from `prepare` to `act`, so `act` has to look it up
 * when it runs and not when the table is built.
 */
import {memoryDatabase} from '@test/database'
import {playChanges, told, type Change} from '@test/playChanges'
import {vi} from 'vitest'
import {notMade} from '@/network/change'
import {resultOf} from '@/network/operation'
import {userDataState} from '@/session/appState'
import {bills} from '@/features/bills/BillsStore'
import {deleteAccount, keepAccounts, renameAccount} from '@/features/bills/billChanges'
import {consultDebtByRut} from '@/features/bills/billsApi'
import {UserAccount} from '@/features/bills/UserAccount'
import {setCarbonCompensation} from '@/features/carbon/carbonApi'
import {startSelfAdmission} from '@/features/courier/admission/admissionApi'
import {fetchTrackingOrder} from '@/features/courier/tracking/trackingApi'
import {changeShipment, followShipment, stopFollowing} from '@/features/courier/tracking/trackingChanges'
import {tracking} from '@/features/courier/tracking/TrackingStore'
import {plan} from '@/features/ev/plan/AmbrelSubscriptionController'
import {nameHome, registerHome} from '@/features/home-energy/homeChanges'
import {updateLoyaltyProgramme} from '@/features/loyalty/programme/programmeApi'
import {redeemReferralCode} from '@/features/loyalty/referrals/referralApi'
import {
  acceptAlliance,
  changeParkingPaymentMethod,
  deleteCar,
  permitMall,
  registerCar,
  registerParkingUser,
  renameCar,
} from '@/features/parking/parkingChanges'
import {deletePaymentMethod, setFavouritePaymentMethod} from '@/features/payments/methods/paymentMethodChanges'
import {acceptTerms, changeRecipient, keepNewRecipient, removeRecipient} from '@/features/remittances/remittanceChanges'
import {setStationFavorite} from '@/features/stations/data/favourites'
import {getAwareness} from '@/features/remittances/remittancesApi'
import {remittances} from '@/features/remittances/RemittancesStore'
import {changeAutoTopUp, deleteCard, registerZezCard, renameCard} from '@/features/transit-card/zezChanges'
import {sendReceiptRating} from '@/features/rating/ratingApi'

// Vitest hoists these mocks above the imports, so the modules under test load with an empty object
// in place of pages and scanners.
vi.mock('@/features/transit-card/ZezErrorPage', () => ({}))
vi.mock('@/features/remittances/MessagePage', () => ({}))
vi.mock('@/features/courier/scanners', () => ({}))
// Storage comes from memoryDatabase, so the stores work without the platform's database, and
// leaving it does nothing.
vi.mock('@/platform/storage/database', () => ({
  openDatabase: async () => memoryDatabase(),
  leaveDatabase: async () => {},
}))

/**
 * Shortens entries that bruno plays. The order is act, call, prepare, because the last is optional
 * and stays undefined when left out.
 */
const bruno = (act: Change['act'], call: string, prepare?: Change['prepare']): Change => ({
  who: 'bruno',
  call,
  act,
  prepare,
})
const byCard = {idFormaPago: 'tarjeta-bruno-1', tipoFormaPago: 'ONECLICK'}
const terms = Array.from({length: 3}, () => ({version: 1, tipo: 'TyC'}))
/**
 * A function, because the shipments are there only after `prepare` has loaded them. It takes the
 * first one and needs a list that isn't empty.
 */
const parcel = () => tracking().shipments.value![0]!
/**
 * Serves as a change of its own and as the preparation for renaming, topping up and deleting,
 * which all name card 77001122.
 */
const addTransitCard = () => registerZezCard('77001122', 'Bruno', true)
/**
 * Filled in by `prepare` and read by `act`. The arrow functions read the variables when called, so
 * the empty starting values are never captured.
 */
let foundBills: UserAccount[] = []
let oldBill: UserAccount | undefined
let oldRecipient: Parameters<typeof removeRecipient>[0] | undefined
let purchase = ''
/**
 * Goes up with each call of the act, so repeated runs use admission-1, admission-2 and so on
 * instead of sharing a transaction id.
 */
let admissions = 0
const yara = {
  pais_destino_modalidad_destino_moneda_destino: 'VEN_CASH_PICKUP_USD',
  destinatario_id: 'destinatario-yara',
  nombre_destinatario: 'Yara',
  apellido_destinatario: 'Soto',
  moneda_destino: 'USD',
  modalidad_destinatario: 'cashPickup' as const,
  datos_formulario: {personales: [], direccion: [], bancario: []},
}
/**
 * The sections are those of datos_formulario above. The address starts empty, which leaves the
 * case of a changed recipient something to add.
 */
const yaraAnswers = {
  personales: {
    'Cdtr.StrdNm.FirstNm': 'Yara',
    'Cdtr.StrdNm.LastNm': 'Soto',
    'Cdtr.Id.PrvtId.Othr.Id': 'V12345678',
    'Cdtr.CtctDtls.PhneNb': '+584121234567',
  },
  direccion: {},
  bancario: {},
}

const changes: Record<string, Change> = {
  'the carbon programme': {call: 'estadohuellacarbono', act: () => setCarbonCompensation(0)},
  'the loyalty programme': {call: 'fidelidadmodifica', act: () => updateLoyaltyProgramme(0)},
  'the favourite card': {
    call: 'formadepagofavorita',
    act: () => setFavouritePaymentMethod({code: 'tarjeta-ana-2', kind: 'oneclick'}),
  },
  'a deleted card': {
    call: 'formadepagoeliminar',
    act: () => deletePaymentMethod({code: 'tarjeta-ana-2', kind: 'oneclick'}),
  },
  'a new transit card': bruno(addTransitCard, 'tarjetas_crear_post'),
  'a renamed transit card': bruno(() => renameCard('77001122', 'Trabajo'), 'tarjetas_modificar_post', addTransitCard),
  'automatic top-ups': bruno(
    () => changeAutoTopUp('77001122', 5000, byCard),
    'tarjetas_altmodificar_post',
    addTransitCard,
  ),
  'a deleted transit card': bruno(() => deleteCard('77001122'), 'tarjetas_eliminar_post', addTransitCard),
  'kept bill accounts': {
    call: 'cuentas_inscribir_post',
    // keepAccounts gets UserAccount objects, so the debts found by RUT are wrapped here first. The
    // lookup must have a result, or the map fails.
    async prepare() {
      foundBills = resultOf(await consultDebtByRut('156428175', 1))!.map(found => new UserAccount(found))
    },
    act: () => keepAccounts(foundBills),
  },
  'a renamed bill account': {
    call: 'cuentas_editar_post',
    prepare: () => bills().refreshAccounts(),
    // The id is read here because the accounts are filled in by refreshAccounts. An empty list
    // would make this fail.
    act: () => renameAccount(bills().accounts![0]!.userAccountId, 'Casa'),
  },
  'a deleted bill account': {
    call: 'cuentas_eliminar_post',
    // The account is held outside the store, so `act` still names the same one if it runs again
    // after the store's list has lost it.
    async prepare() {
      oldBill = (await bills().refreshAccounts())![0]!
    },
    act: () => deleteAccount(oldBill!.userAccountId),
  },
  'a new customer of parking': {
    who: 'diego',
    call: 'parking_usuario_post',
    act: () => registerParkingUser({TyC: terms, PoliticaPrivacidad: []}),
  },
  'the card that pays parking': {
    call: 'parking_usuariometodopago_patch',
    act: () => changeParkingPaymentMethod({idFormaPago: 'tarjeta-ana-2', tipo_forma_pago: ''}),
  },
  'a parking partner': {call: 'parking_usuario_patch', act: () => acceptAlliance('Mall Curicó')},
  'a new car': {call: 'parking_patente_post', act: () => registerCar('ABCD12', 'El nuevo')},
  'a renamed car': {call: 'parking_patente_post', act: () => renameCar('KLBC42', 'El rojo')},
  'a car that a mall no longer lets in': {
    call: 'parking_patente_post',
    // Goes out under the same call as new and renamed cars. The false takes the permission back
    // for this one mall.
    act: () => permitMall('KLBC42', 'pasco', false),
  },
  'a deleted car': {call: 'parking_patente_delete', act: () => deleteCar('KLBC42')},
  'terms of transfers abroad': {
    who: 'bruno',
    call: 'remesas_ingreso_post',
    // Accepting needs the terms that the backend presents, so they are fetched first, within the
    // act itself.
    act: async () => acceptTerms(resultOf(await getAwareness())!.terms),
  },
  'a deleted recipient abroad': {
    call: 'remesas_destinatarios_eliminar',
    // As with the deleted bill account, the recipient is remembered, because the first in the list
    // may be someone else after the removal.
    async prepare() {
      oldRecipient = (await remittances().savedRecipients.latest())![0]!
    },
    act: () => removeRecipient(oldRecipient!),
  },
  'a parcel under another name': {
    call: 'tracking_actualizarorden_put',
    prepare: () => tracking().shipments.load(),
    // Only the alias is passed; the parcel supplies the rest.
    act: () => changeShipment(parcel(), {alias: 'Regalo'}),
  },
  'a parcel that is no longer followed': {
    call: 'tracking_actualizarorden_put',
    prepare: () => tracking().shipments.load(),
    act: () => stopFollowing(parcel()),
  },
  'a new home': bruno(() => registerHome('F10000002'), 'execute'),
  'a named home': {
    ...bruno(
      () => nameHome('hogar-F10000002', 'Casa de playa'),
      'hogar-F10000002',
      () => registerHome('F10000002'),
    ),
    isDoneBy200: true,
  },
  'a friend’s code': bruno(() => redeemReferralCode('ANA11111'), 'CANJE_POST'),
  'a rating': {
    call: 'crea',
    // A rating refers to an existing transaction, so the code of the first one in the user's
    // history is fetched directly through the phone.
    async prepare(phone) {
      const {data} = await phone.people('telefono/personas/transaccionesconsulta')
      purchase = (data.transacciones as {codigoTx: string}[])[0]!.codigoTx
    },
    act: () =>
      sendReceiptRating({codigoTx: purchase, codigoEmpresa: '', tipoOrigen: '', fechaTx: 1}, 'defaultCase', {grade: 6}),
    isBlind: true,
    isDoneBy200: true,
  },
  'a followed parcel': bruno(
    async () => followShipment(resultOf(await fetchTrackingOrder('1234567890'))!, {alias: 'Teclado'}),
    'tracking_inscribirorden_post',
  ),
  'parcels in a mailbox': bruno(
    () =>
      startSelfAdmission({
        transactionId: `admission-${++admissions}`,
        pointId: 'B100001',
        email: '',
        deviceId: '',
        orders: [{orderId: '610000002', scannedCode: '610000002', shipmentSize: 1}],
      }),
    'motorpagoenvios_inicio_post',
  ),
  'another card for the charging plan': bruno(
    async () => {
      // Copies the user's first payment method and replaces its code alone, so the kind and other
      // fields stay as the session has them. The session must hold at least one method.
      await plan().changePaymentMethod({...userDataState.current.formasDePago[0]!, code: 'tarjeta-bruno-2'})
      // Success is read from the message told to the user, since the controller's own return value
      // isn't used.
      return told().includes('Tu tarjeta ha sido actualizada')
    },
    'telefono_formapagoplan_post',
    () => plan().status.load(),
  ),
  'the end of the charging plan': bruno(
    async () => {
      await plan().unsubscribe()
      // Judged by the message as well, so a change to this wording in the app has to be repeated
      // here.
      return told().includes('Tu suscripción fue desactivada')
    },
    'telefono_usuarioplaneliminar_post',
    () => plan().status.load(),
  ),
  'a new recipient abroad': bruno(() => keepNewRecipient(yara, yaraAnswers), 'remesas_destinatarios_crear'),
  'a changed recipient abroad': bruno(
    async () => {
      // `prepare` has just saved Yara, so the recipients are loaded before she is changed. The
      // later `direccion` overrides the empty one from the spread, and the town is the one
      // difference in her answers.
      await remittances().savedRecipients.load()
      return changeRecipient(yara, {...yaraAnswers, direccion: {'Cdtr.PstlAdr.TwnNm': 'Mérida'}})
    },
    'remesas_destinatarios_editar',
    () => keepNewRecipient(yara, yaraAnswers),
  ),
  'a favourite station': {
    hidesReason: true,
    who: 'diego',
    call: 'favoritos',
    async act() {
      const outcome = await setStationFavorite(60001, true)
      // setStationFavorite answers with a word, which picks the matching result here: "saved"
      // becomes true, "failed" a change not made with an empty message, and "unknown" a lost one.
      return {saved: true, failed: {...notMade, message: ''}, unknown: {kind: 'lost' as const}}[outcome]
    },
  },
}

playChanges(changes)
