import type {Feature} from '../server/feature'
import {link} from '../server/links'

declare module '../server/users' {
  interface User {
    /** 0 none, 1 active, 2 opened but not yet active. */
    walletState: 0 | 1 | 2
  }
}

export default {
  newUser: () => ({walletState: 0}),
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
    versionSesionOrvelPay: 1,
  }),
  seed({people}) {
    people.ana.walletState = 1
    people.carla.walletState = 1
  },
} satisfies Feature
