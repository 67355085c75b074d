/*
 * Joins the parts of the wallet into one list of features, which the default export hands to the
 * world, and passes on the functions that other features need to charge a wallet or record
 * movements. The feature defined here adds the wallet's part of the user record and seeds the
 * wallets. A feature in the list brings things such as local routes and seeds, while the app's
 * operations, such as those of funding, are gathered in the gateway's channel.
 */
import {mayLack} from '../server/answerFormat'
import type {Feature} from '../server/feature'
import {link} from '../server/links'
import {account, walletTerms} from './account'
import {bankAccounts} from './bankAccounts'
import {cardPages} from './cardPages'
import {cards} from './cards'
import {contacts} from './contacts'
import {declarations} from './declarations'
import {friends} from './friends'
import {funding} from './funding'
import {gateway} from './gateway'
import {messages} from './messages'
import {movements} from './movements'
import {onlinePurchases} from './onlinePurchases'
import {operations} from './operations'
import {seedWallets} from './seed'
import {sessions, sessionVersion} from './sessions'

export {chargeSubscribedWallet, chargeWallet, subscribeToWallet} from './gateway'
export {movementTexts, ownSide} from './movementTexts'
export {moveMoney, takenId, transferOf, walletAccount} from './movements'

const wallet: Feature = {
  // Built from the user at the time of the call, so the record shows the current `walletState`.
  userRecord: ({user}) => ({
    usuario: {estadoBilletera: user.walletState, mostrarBilletera: 1},
    configuracion: {
      configuracionBilletera: {
        textosOnboarding: {
          titulo1: 'Paga con tu teléfono',
          subtitulo1: 'En estaciones, tiendas y comercios con código QR.',
          titulo2: 'Transfiere al instante',
          subtitulo2: 'A tus contactos y a cualquier banco, sin costo.',
          titulo3: 'Divide los gastos',
          subtitulo3: 'Cobra a varias personas de una vez.',
          titulo4: 'Compra en línea',
          subtitulo4: 'Con tu tarjeta digital, en Chile y el mundo.',
        },
        terminosCondiciones: walletTerms,
        politicaPrivacidad: {version: 2, url: link('/resources/terminos/privacidad.html')},
      },
    },
    versionSesionOrvelPay: mayLack(sessionVersion),
  }),
  seed: seedWallets,
}

/**
 * The seed of `friends` adds to `world.walletMessages` without creating it, and copies Ana's
 * password, so both must exist before it runs.
 */
export default [
  wallet,
  sessions,
  gateway,
  account,
  cards,
  cardPages,
  movements,
  messages,
  onlinePurchases,
  operations,
  bankAccounts,
  declarations,
  funding,
  contacts,
  friends,
]
