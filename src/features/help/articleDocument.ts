import {address} from '@/platform/address'

/** Returns an HTML document with the text of an article. Its policy blocks scripts, requests and forms. */
export function articleDocument(body: string): string {
  const sheet = address('HELP_FONT_SHEET')
  const fonts = sheet && new URL(sheet).origin
  const text = body
    // Links and pictures without a host belong to the help centre.
    .replace(/(<(?:a|img)\b[^>]*?\s(?:href|src)=["'])(?=\/(?!\/))/gi, `$1${new URL(address('HELP_URL')).origin}`)
    // Those to a place in the same article scroll to it.
    .replace(/<a\b(?=[^>]*?\shref=["']#)/gi, '<a target="_self"')
  return `<!doctype html>
<html lang="es">
<head>
<meta charset="utf-8">
<meta http-equiv="Content-Security-Policy" content="default-src 'none'; img-src https: http: data:; style-src 'unsafe-inline' ${fonts}; font-src data: https:">
<meta name="viewport" content="width=device-width, initial-scale=1.0">
<base target="_blank">
<style>
body {
  margin: 0;
  font: 500 1rem/1.5 Quicksand, sans-serif;
  color: #657085;
  text-align: left;
  overflow-wrap: anywhere;
}
img { max-width: 100%; height: auto; }
</style>
</head>
<body>
${text}
${sheet && `<link rel="stylesheet" href="${sheet}">`}
</body>
</html>`
}
