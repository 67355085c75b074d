import type {Feature} from '../server/feature'
import {link} from '../server/links'
import {gateway, walletAccount} from './gateway'
import {sessions, sessionVersion} from './sessions'

export {chargeWallet, walletAccount, walletGateway} from './gateway'

const wallet: Feature = {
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
        terminosCondiciones: {version: 3, url: link('/resources/terminos/orvel-pay.html')},
        politicaPrivacidad: {version: 2, url: link('/resources/terminos/privacidad.html')},
      },
    },
    versionSesionOrvelPay: sessionVersion,
  }),
  seed({people, ledger}) {
    for (const user of [people.ana, people.carla]) {
      user.walletState = 1
      const movements = [{account: walletAccount(user), pesos: 250_000}]
      ledger.post({id: `abono-inicial-${user.id}`, kind: 'abono', movements})
    }
  },
}

export default [wallet, sessions, gateway]
