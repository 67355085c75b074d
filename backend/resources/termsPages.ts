/*
 * Makes the HTML pages that stand in for legal terms and for pages of the web site. The terms are
 * built once, when the module loads, while a site page is built for each request from its path.
 * Both go through the same template and end with a note that the text is a sample.
 */
import {capitalise} from '@/values/words'
import {escape} from '../server/markup'

/**
 * Inserts the title and paragraphs as they are, so a caller with text from outside has to escape
 * it first, as sitePage does.
 */
const page = (title: string, paragraphs: string[]) => `<!doctype html>
<html lang="es"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${title}</title>
<style>body{font:16px/1.5 system-ui,sans-serif;color:#0c122d;max-width:40em;margin:2em auto;padding:0 1.5em}</style>
<h1>${title}</h1>
${paragraphs.map(text => `<p>${text}</p>`).join('\n')}
</html>`

const sample = 'Este documento es una muestra: pertenece al servidor local con el que se prueba la app.'

/** Returns a sample page in place of one of the company's web site. */
export const sitePage = (path: string) => {
  // The last part of the path that is not empty becomes the title, so a slash at the end does no
  // harm: ayuda/preguntas-frecuentes/ gives "preguntas frecuentes" before capitalise. An empty
  // path gives an empty title.
  const words = (path.split('/').findLast(Boolean) ?? '').replaceAll(/[-_]/g, ' ')
  return page(escape(capitalise(words)), [sample])
}

/**
 * The keys are the names in the address, without an ending. The lifetime of a quote under remesas
 * is plain text, so a change to quoteLifeMs has to be repeated there.
 */
export const termsPages: Record<string, string> = {
  app: page('Términos y condiciones de app Orvel', [
    'La app permite pagar en estaciones, tiendas y servicios asociados, y acumular beneficios.',
    'Cada persona usa su propia cuenta y mantiene en secreto su contraseña y su PIN.',
    sample,
  ]),
  privacidad: page('Política de privacidad', [
    'Usamos tus datos para prestarte el servicio y para mejorar tu experiencia.',
    'Puedes pedir su corrección o eliminación desde tu perfil.',
    sample,
  ]),
  brio: page('Términos del programa Brio', [
    'Los puntos se acumulan al comprar con la app y se canjean en el catálogo.',
    sample,
  ]),
  'orvel-pay': page('Términos de Orvel Pay', [
    'Orvel Pay es una cuenta de provisión de fondos para pagar y transferir.',
    sample,
  ]),
  tarjeta: page('Términos de la tarjeta Orvel Pay', ['La tarjeta usa el saldo de tu cuenta Orvel Pay.', sample]),
  estacionamiento: page('Términos de Parking digital', [
    'Tus autos entran y salen por su patente, y la app paga con el medio que elegiste.',
    sample,
  ]),
  cuentas: page('Términos de pago de cuentas', [
    'Consultamos tus deudas en cada empresa y pagas con Orvel Pay o con tu tarjeta. Algunas tardan hasta 72 horas en reflejarlo.',
    sample,
  ]),
  remesas: page('Términos de transferencias al extranjero', [
    'Pagas con tu cuenta Orvel Pay y Remitee entrega el dinero a tu destinatario.',
    'El tipo de cambio es el que ves al simular, y vale por 15 minutos.',
    sample,
  ]),
  remitee: page('Términos y condiciones Remitee', ['Remitee lleva el dinero hasta el país de destino.', sample]),
  'privacidad-remitee': page('Política de privacidad Remitee', [
    'Remitee usa los datos de tu destinatario solo para entregarle el dinero.',
    sample,
  ]),
  'huella-carbono': page('Programa de huella de carbono', [
    'Compensamos las emisiones de tus cargas con proyectos certificados.',
    sample,
  ]),
}
