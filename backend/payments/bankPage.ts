/*
 * Builds the pages that a user sees while adding a card or an account. `frame` supplies the shared
 * markup, and `words` holds the texts and paths that differ between the two types. The form
 * carries the key of the visit in a hidden field, because the request that it sends is matched to
 * a user by that key.
 */
import type {PaymentForm} from './waysToPay'

/**
 * Inserts `content` unchanged, so it has to be finished markup.
 */
const frame = (content: string) => `<!doctype html>
<html lang="es"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>Inscripción</title>
<style>
  body{font:16px/1.5 system-ui,sans-serif;color:#1d2433;margin:0;background:#f4f5f8}
  main{max-width:26em;margin:0 auto;padding:24px}
  form,section{background:#fff;border-radius:12px;padding:20px;box-shadow:0 1px 4px #0002}
  h1{font-size:20px;margin:0 0 4px}
  p{margin:0 0 16px;color:#5b6475;font-size:14px}
  label{display:block;font-size:14px;font-weight:600;margin-bottom:16px}
  input{display:block;box-sizing:border-box;width:100%;margin-top:6px;padding:12px;font:inherit;border:1px solid #b9c0cf;border-radius:8px}
  button{display:block;width:100%;padding:13px;margin-top:8px;font:inherit;font-weight:600;border:0;border-radius:8px;background:#2d3a5f;color:#fff}
  button.plain{background:none;color:#2d3a5f}
</style>
<main>${content}</main>
</html>`

/**
 * Cards use one path for both results, so the path can't tell a refusal from a success; the
 * `rechazo` field does. Accounts have a path for each.
 */
const words = {
  ONECLICK: {
    title: 'Inscribe tu tarjeta',
    field: 'Número de tarjeta',
    number: '4051 8856 0044 7755',
    button: 'Inscribir tarjeta',
    added: '/security/MPA1/PR/transbankrest/retorno',
    refused: '/security/MPA1/PR/transbankrest/retorno',
  },
  BANES: {
    title: 'Vincula tu Cuenta RUT',
    field: 'Número de cuenta',
    number: '15 642 817',
    button: 'Vincular cuenta',
    added: '/platform/banco/fin_flujo1',
    refused: '/platform/banco/fin_flujo3',
  },
}

/** Returns a page that replaces the bank's. */
export function bankPage(visit: string, type: PaymentForm['TipoFormaPago']) {
  // Types other than `BANES` get the words for cards.
  const {title, field, number, button, added, refused} = type === 'BANES' ? words.BANES : words.ONECLICK
  // Both buttons send the same fields. The second one replaces the form's address through
  // `formaction` and adds `rechazo=1`, which browsers send for the pressed button alone.
  return frame(`<form method="post" action="${added}">
  <h1>${title}</h1>
  <p>Esta página es una muestra: no escribas datos reales. Los pagos con una tarjeta terminada en 0000 son rechazados.</p>
  <label>${field}<input name="numero" value="${number}" inputmode="numeric" required></label>
  <input type="hidden" name="visit" value="${visit}">
  <button>${button}</button>
  <button class="plain" formaction="${refused}" name="rechazo" value="1">Simular un rechazo</button>
</form>`)
}

/** The last page. In browsers the app shows the bank's pages in a frame, and this script tells it that the visit is over. */
export const endPage = frame(`<section>
  <h1>Listo</h1>
  <p>Vuelve a la app Orvel.</p>
</section>
<script>parent.postMessage({finishedPage: location.href}, '*')</script>`)
