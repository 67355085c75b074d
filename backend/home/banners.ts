/*
 * Builds the promotional banners of the home screen from the current time. The inner `banner`
 * supplies what they share, such as the state, the dates and the poster image, and each entry adds
 * what happens on a tap: either a link into the app or a half-height sheet with its own texts and
 * buttons.
 */
import {day, dateTime} from '../server/dates'
import {appLink, link, picture, poster} from '../server/links'

/**
 * The period is counted from `now`, from 5 days before to 30 days after, so the banners are in
 * force whenever they are requested and never run out.
 */
export function banners(now: number) {
  // The three texts go only into the poster, so a sheet has to repeat its title in `content`.
  // `content` is spread last and would replace a shared field of the same name.
  const banner = (
    id: string,
    prioridad: number,
    ubicacion: string,
    [icon, title, text]: [string, string, string],
    content: object,
  ) => ({
    id,
    prioridad,
    estado: 'VIGENTE',
    ubicacion,
    fechaInicio: dateTime(now - 5 * day),
    fechaTermino: dateTime(now + 30 * day),
    codigoImagen: poster('wide', icon, title, text),
    ...content,
  })
  // The value of `tipo` must fit the field next to it: `DEEPLINK` comes with `url`, `HALFMODAL`
  // with `halfmodal`. Buttons follow the same idea: `deeplink` goes with `appLink`, `url` with
  // `link`. A sheet with one button leaves out the secondary one.
  return [
    banner(
      'invierno',
      1,
      'COMBUSTIBLE',
      ['snowflake', 'Prepara tu auto para el frío', 'Revisión gratis al cargar combustible'],
      {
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
      },
    ),
    banner('ambrel', 2, 'AMBREL', ['zap', 'Carga tu auto con Ambrel', 'Encuentra un cargador libre cerca de ti'], {
      tipo: 'DEEPLINK',
      url: appLink('/landingambrel'),
    }),
    banner('orvel-pay', 3, 'BILLETERA', ['wallet', 'Paga con Orvel Pay', 'Y suma puntos Brio en cada compra'], {
      tipo: 'DEEPLINK',
      url: appLink('/orvelpayhome'),
    }),
    banner('tindra', 4, 'TINDRA', ['coffee', 'Tu café, listo al llegar', 'Pide en la app y retira sin fila'], {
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
    banner('brio-puntos', 5, 'BRIO', ['star', 'Tus compras suman puntos', 'En Tindra y al cargar, con la app'], {
      tipo: 'HALFMODAL',
      halfmodal: {
        titulo: 'Tus compras suman puntos',
        descripcion: 'En Tindra y al cargar combustible',
        descripcionLarga: 'Paga con app Orvel y recibe 1 punto Brio por cada $100.',
        codigoImagenGrande: picture('star'),
        botonCallToActionPrimario: {
          mostrar: '1',
          textoBoton: 'Ver el catálogo',
          accion: 'deeplink',
          url: appLink('/catalogo'),
        },
      },
    }),
    banner('brio-misiones', 6, 'BRIO', ['target', 'Tienes misiones por cumplir', 'Complétalas y gana puntos Brio'], {
      tipo: 'DEEPLINK',
      url: appLink('/misiones'),
    }),
  ]
}
