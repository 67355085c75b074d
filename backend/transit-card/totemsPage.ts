/**
 * Builds a static HTML page that lists the places for topping up cards; the list is rendered once,
 * when the module loads, so a new entry needs no other change.
 */
const totems = [
  'Metro Tobalaba, salida norte',
  'Metro Baquedano, mesanina',
  'Tindra Providencia 1234',
  'Terminal Las Rejas, andén 2',
  'Mall Plaza Sur, piso 1',
]

/** Replaces the operator's public page. */
export const totemsPage = `<!doctype html>
<html lang="es"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>Puntos de carga zez!</title>
<style>body{font:16px/1.5 system-ui,sans-serif;color:#0c122d;max-width:40em;margin:2em auto;padding:0 1.5em}</style>
<h1>Puntos de carga zez!</h1>
<ul>${totems.map(place => `<li>${place}</li>`).join('')}</ul>
</html>`
