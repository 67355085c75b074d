/*
 * Serves two web pages, a list of discounts and a dollar converter, and exports the links and
 * banners that lead to them from the wallet's home screen. The same discounts fill the page and
 * the banners, and the same rate drives the converter and the dollar amounts of the wallet, so
 * neither pair can drift apart.
 */
import {Reply} from '../server/answers'
import type {Feature} from '../server/feature'
import {link, poster} from '../server/links'

/* Web pages of the card issuer: discounts, and a currency converter. */

/** The issuer's exchange rate, in pesos. */
export const dollar = 950

/**
 * These paths have to match the routes in cardPages, or the links lead nowhere.
 */
export const discountsPage = link('/resources/tarjetas/descuentos')
export const converterPage = link('/resources/tarjetas/conversor')

export const cardPages: Feature = {
  open: {
    'GET resources tarjetas/descuentos': () => new Reply('text/html; charset=utf-8', listDiscounts()),
    'GET resources tarjetas/conversor': () => new Reply('text/html; charset=utf-8', converter),
  },
}

/**
 * The icon appears only in the banners and the shops only on the page.
 */
const discounts = [
  {icon: 'coffee', title: '20% en cafés', text: 'Todos los martes', shops: 'Café de la Esquina y 40 cafeterías más'},
  {icon: 'shopping-bag', title: '15% en librerías', text: 'Hasta fin de mes', shops: 'Librería del Puerto'},
  {icon: 'utensils', title: '2x1 en hamburguesas', text: 'De lunes a jueves', shops: 'Comida rápida en todo Chile'},
  {icon: 'plane', title: '10% en viajes', text: 'Pagando en línea', shops: 'Pasajes nacionales e internacionales'},
]

/**
 * A banner opens the whole list of discounts, as there is no page for a single one.
 */
const banner = ({icon, title, text}: (typeof discounts)[number]) => ({
  link: {isDeeplink: false, value: discountsPage},
  bannerImage: poster('strip', icon, title, text),
})

export const discountBanners = {
  bannersPropuestaValor: [],
  bannersDescuentos: discounts.map(banner),
  urlDescuento: discountsPage,
}

/**
 * Title and content are inserted as HTML, so callers pass finished markup.
 */
const page = (title: string, content: string) => `<!doctype html>
<html lang="es"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${title}</title>
<style>
body{font:16px/1.5 system-ui,sans-serif;color:#0c122d;max-width:30em;margin:0 auto;padding:24px}
h1{font-size:24px}li{list-style:none;padding:16px;margin:0 0 12px;border:1px solid #e6eaf9;border-radius:16px}
ul{padding:0}small{display:block;color:#657085}label{display:block;margin:16px 0 4px;color:#657085}
input{font:inherit;font-size:20px;width:100%;box-sizing:border-box;padding:12px 16px;border:1px solid #c8d1e7;border-radius:14px}
</style>
<h1>${title}</h1>
${content}
</html>`

const listDiscounts = () =>
  page(
    'Paga con tu tarjeta y ahorra',
    `<ul>${discounts.map(({title, text, shops}) => `<li><b>${title}</b> ${text}<small>${shops}</small></li>`).join('')}</ul>`,
  )

/**
 * Built once with the rate written into its script. It starts with 10 dollars, shown as 9500
 * pesos; 10,000 pesos typed in give 10.53 dollars. Setting a value by script fires no input event,
 * so the two fields don't trigger each other.
 */
const converter = page(
  'Cuánto es en pesos',
  `<label for="usd">Dólares</label><input id="usd" type="number" inputmode="decimal" min="0" value="10">
<label for="clp">Pesos chilenos</label><input id="clp" type="number" inputmode="numeric" min="0">
<p><small>1 dólar son $${dollar} hoy. El cobro puede variar el día de tu compra.</small></p>
<script>
const usd = document.getElementById('usd'), clp = document.getElementById('clp')
const toPesos = () => (clp.value = Math.round(usd.value * ${dollar}))
usd.oninput = toPesos
clp.oninput = () => (usd.value = (clp.value / ${dollar}).toFixed(2))
toPesos()
</script>`,
)
