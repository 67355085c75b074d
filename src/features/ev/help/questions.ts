import {AppConfig} from '@/network/endpoints'

const phone = AppConfig.supportPhone.shown

export const questions: {question: string; answer: string}[] = [
  {
    question: '¿Qué es Orvel Ambrel?',
    answer:
      'Orvel Ambrel es la alternativa de recarga para tu auto eléctrico 🚗⚡ en cualquier punto de nuestra red pública a lo largo de Chile.\n\n¡Y ya está disponible en la App Orvel! 📲',
  },
  {
    question: '¿Cómo se ocupa Orvel Ambrel?',
    answer:
      '¡Muy fácil! Ingresa a la aplicación Orvel en tu dispositivo móvil.\n\n- Abre el mapa dentro de la aplicación.\n- Selecciona el filtro "Ambrel".\n- Explora los puntos de carga que aparecen en el mapa.\n- Dirígete al punto de carga más cercano.\n- Una vez en el punto de carga, escanea el código del cargador utilizando app Orvel.\n- Selecciona el conector.\n\nY ya estarás cargando tu auto eléctrico ⚡',
  },
  {
    question: '¿Qué precauciones debo tomar al cargar mi vehículo en la red Orvel Ambrel?',
    answer:
      'Para cargar tu vehículo en la red Orvel Ambrel, asegúrate de que el conector del vehículo esté en buen estado. Verifica la disponibilidad de un cable en el punto de carga; de lo contrario, puedes usar el tuyo siempre que esté en buenas condiciones.\n\n⚠️ Nuestros cargadores están certificados para cargar de manera segura en cualquier situación, incluso bajo lluvia, sin riesgos.',
  },
  {
    question: 'El cargador o conector del cargador se ven dañados o deteriorados, ¿qué hago en ese caso?',
    answer: `Por favor, no utilices el cargador si observas condiciones anormales; daños o deterioro. Así podrás prevenir posibles daños en tu vehículo y proteger tu seguridad física. Además, te pedimos que reportes cualquier problema al ${phone} 📞 para que el cargador pueda ser reparado rápidamente.`,
  },
  {
    question: 'Estoy en el mapa, pero no puedo buscar los Puntos de Carga de la red Orvel Ambrel',
    answer:
      'Verifica que el filtro de Ambrel esté activado para poder verlos y asegúrate de tener una conexión a internet estable 🔌🌐.',
  },
  {
    question: 'La función de escanear no funciona, ¿qué puedo hacer?\u00a0',
    answer:
      'Si al intentar escanear el código de barras\u00a0no funciona, puedes ingresarlo manualmente ✏️ a través de la siguiente ruta: \n\nHome > Escanear > Ingresa el código manualmente. ',
  },
  {
    question: 'La app no refleja la información de carga, ¿qué hago?',
    answer: `Es posible que el sistema tarde un poco en actualizar la información. Para verificar si tu vehículo está cargando, revisa el panel de control de este y espera un momento para que la comunicación se restablezca. Si persisten los problemas, te recomendamos contactar a nuestro soporte al ${phone} ☎️.`,
  },
  {
    question: 'Intenté finalizar mi carga, pero el botón no responde, ¿qué puedo hacer?',
    answer: `Puedes probar nuevamente desde el botón en la pantalla de tu teléfono. Si el cargador tiene un botón de emergencia, puedes usarlo para detener la carga antes de desconectar el vehículo.\n\n⚠️ Importante: Nunca fuerces el cable.\nSi aún así no puedes detenerlo, llama al ${phone} y reporta el problema.`,
  },
  {
    question: '¿Dónde puedo ver los pagos de mis cargas?',
    answer:
      "Para revisar tu historial de cargas, en la aplicación ve a 'Menú Principal > Historial'. Luego, selecciona el chip 'Orvel Ambrel' y podrás ver toda la información de tus cargas anteriores desde tu celular 📱",
  },
]
