import {textAssets} from './settings.generated'

/** A text file packed into the app, by its path: the settings and the public keys. */
export function textAsset(path: string): string | undefined {
  return textAssets[path]
}

let settings: Map<string, string> | undefined

/** A value of the packed ".env", or an empty text. */
export function setting(key: string): string {
  settings ??= parseSettings(textAsset('.env') ?? '')
  return settings.get(key) ?? ''
}

export function parseSettings(text: string): Map<string, string> {
  const lines = text.split('\n').map(line => /^\s*(?:export\s+)?([\w.]+)\s*=\s*(.*?)\s*$/.exec(line))
  return new Map(lines.flatMap(line => (line ? [[line[1]!, unquoted(line[2]!)] as const] : [])))
}

function unquoted(value: string) {
  return /^(["']).*\1$/.test(value) ? value.slice(1, -1) : value.replace(/\s+#.*$/, '')
}
