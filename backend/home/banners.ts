import {day, dateTime} from '../server/dates'
import {appLink, link, picture} from '../server/links'

export function banners(now: number) {
  const banner = (id: string, prioridad: number, ubicacion: string, icon: string, content: object) => ({
    id,
    prioridad,
    estado: 'VIGENTE',
    ubicacion,
    fechaInicio: dateTime(now - 5 * day),
    fechaTermino: dateTime(now + 30 * day),
    codigoImagen: picture(icon),
    ...content,
  })
  return [
    banner('invierno', 1, 'COMBUSTIBLE', 'snowflake', {
      tipo: 'HALFMODAL',
      halfmodal: {
        titulo: 'Prepara tu auto para el frío',
        descripcion: 'Revisión gratis en estaciones Orvel',
        descripcionLarga: 'Niveles, neumáticos y batería, mientras cargas combustible. De lunes a viernes.',
        codigoImagenGrande: picture('snowflake'),
        botonCallToActionPrimario: {
          mostrar: '1',
          textoBoton: 'Buscar estación',
          accion: 'deeplink',
          url: appLink('/mapa'),
        },
        botonCallToActionSecundario: {
          mostrar: '1',
          textoBoton: 'Ver promociones',
          accion: 'deeplink',
          url: appLink('/promociones'),
        },
      },
    }),
    banner('ambrel', 2, 'AMBREL', 'zap', {tipo: 'DEEPLINK', url: appLink('/landingambrel')}),
    banner('orvel-pay', 3, 'BILLETERA', 'wallet', {tipo: 'DEEPLINK', url: appLink('/orvelpayhome')}),
    banner('tindra', 4, 'TINDRA', 'coffee', {
      tipo: 'HALFMODAL',
      halfmodal: {
        titulo: 'Tu café, listo al llegar',
        descripcion: 'Pide en la app y retira sin fila',
        descripcionLarga: 'Elige tu tienda Tindra, paga con la app y te avisamos cuando esté listo.',
        codigoImagenGrande: picture('coffee'),
        botonCallToActionPrimario: {
          mostrar: '1',
          textoBoton: 'Bases de la promoción',
          accion: 'url',
          url: link('/resources/terminos/app.html'),
        },
      },
    }),
  ]
}
