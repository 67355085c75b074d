/*
 * Holds the frequent questions of the help page with their answers, in the order in which they are
 * shown. An answer is plain text, or JSX where it needs a link into the support chat. The
 * question's text doubles as its identity: `CourierHelpScreen` remembers the open question by it
 * and sends it to analytics, so a new wording also changes the logged value.
 */
import {InlineLink} from '@/design/controls/InlineLink'
import {courierPages} from '../courierPages'
import {openCourierSupportChat} from './openCourierSupportChat'

/**
 * A link within a sentence that opens the same chat as the help page's button, with the same
 * logging. Spaces need care around it: JSX drops a line break next to an element, so a space must
 * stand inside `text`, as in "WhatsApp ", or be written as an expression before the link.
 */
const Chat = ({text}: {text: string}) => <InlineLink text={text} onPress={openCourierSupportChat} />

/**
 * Builds a new list on each call. `heading` stands on the first question of the second group, so a
 * question put before that one joins the first group, and moving that one moves the heading too.
 * The first group has no `heading`, because the help page writes its title above the list.
 */
export const questions = () => [
  {
    question: '¿Dónde puedo encontrar el número de seguimiento?',
    answer:
      'Puedes encontrar el número de seguimiento en el correo de confirmación de compra. Además, puedes buscarlo dentro de tu cuenta, en la sección de tus compras del marketplace o empresa donde realizaste la compra.',
  },
  {
    question: '¿Por qué no se muestran los resultados para mi búsqueda de seguimiento?',
    answer: (
      <>
        Los actores de retail como Aliexpress, Falabella y otros, utilizan múltiples proveedores de logística. Así, de
        no encontrar un pedido, es muy probable que Nimbo Express no sea quien te lo entregará. Si recibiste un correo
        de Nimbo Express o Orvel con tu número de seguimiento y aún así no lo encuentras, no dudes en contactarnos a
        través de <Chat text="WhatsApp " />
        para obtener asistencia.
      </>
    ),
  },
  {
    question: '¿Por qué no aparece la dirección completa de mi envío?',
    answer: (
      <>
        Por tu seguridad y privacidad de datos, solo mostramos la comuna. Si necesitas más información sobre la
        dirección, contáctanos a través de <Chat text="WhatsApp." />
      </>
    ),
  },
  {
    question: '¿Puedo cambiar la dirección de destino?',
    answer: (
      <>
        Por razones de seguridad, todas las solicitudes de cambio de dirección deben realizarse a través de{' '}
        <Chat text="WhatsApp." />
      </>
    ),
  },
  {
    heading: 'Envíos desde app Orvel',
    question: '¿Cómo puedo hacer un envío a través de app Orvel?',
    answer:
      '¡Es muy sencillo! Dirígete a tu estación Orvel más cercana y utiliza tu app Orvel para escanear el código del centro envíos Nimbo Express. Selecciona una bolsa, escanea el código impreso en ella, completa los datos de destino y realiza el pago con tu app Orvel. Luego deposítala en el buzón, en caso de que no haya un buzón cerca, puedes entregar la bolsa al atendedor de la estación.',
  },
  {
    question: '¿Qué necesito para hacer un envío?',
    answer:
      'Solo necesitas los datos de tu destinatario: nombre, correo y número de contacto. En las estaciones Orvel, encontrarás bolsas de distintos tamaños para que puedas hacer tus envíos.',
  },
  {
    question: '¿Cómo puedo hacer seguimiento de mi envío?',
    answer: `Puedes hacer seguimiento de tu envío ingresando el número de seguimiento (OS) desde la app Orvel o ${courierPages.name}. Además, puedes activar notificaciones para recibir actualizaciones sobre tus compras, tanto nacionales como internacionales, y así estar siempre informado sobre el estado de tu pedido.`,
  },
  {
    question: '¿Qué pasa si no pueden entregar mi envío al destinatario?',
    answer:
      'Realizaremos hasta 2 intentos de entrega. En el caso de no lograr la entrega, notificaremos al destinatario y devolveremos el envío al remitente. Asegúrate de entregarnos correctamente los datos de contacto y dirección, tanto del destinatario como la tuya, para evitar posibles inconvenientes en la entrega.',
  },
  {
    question: '¿Cómo puedo retirar un envío de la estación Orvel?',
    answer:
      'Cuando recibas la confirmación de "Listo para retiro", acércate a la estación Orvel. Muestra tu número de seguimiento (OS) y presenta tu carnet de identidad al atendedor. Recuerda que estamos disponibles para retiros 24/7.',
  },
]
