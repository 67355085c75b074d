import {getDocumentAsync} from 'expo-document-picker'
import {filePart} from './filePart'

/** A file of the person's, as the phone lends it. */
export type PickedFile = {
  name: string
  /** Bytes. */
  size: number
  uri: string
  /** Browsers have no other way to its content. */
  file?: File
}

/** Lets the person choose a file of one of these kinds ("image/png"); nothing when they choose none. */
export async function pickFile(kinds: string[]): Promise<PickedFile | undefined> {
  const {assets} = await getDocumentAsync({type: kinds, base64: false})
  const picked = assets?.[0]
  return picked && {name: picked.name, size: picked.size ?? 0, uri: picked.uri, file: picked.file}
}

/** A line that takes less than this every second is no line. */
const slowestBytes = 32 * 1024

/**
 * Sends a file as the last part of a form, to an address that was made for it alone. It fails when `isLeft` is aborted, or
 * when it has taken longer than on the slowest of lines.
 */
export async function uploadFile(url: string, fields: Record<string, string>, file: PickedFile, isLeft: AbortSignal) {
  const form = new FormData()
  for (const [field, value] of Object.entries(fields)) form.append(field, value)
  form.append('file', filePart(file, 'application/octet-stream'))
  const end = new AbortController()
  const abort = () => end.abort()
  isLeft.addEventListener('abort', abort)
  const limit = setTimeout(abort, 30_000 + (file.size / slowestBytes) * 1000)
  try {
    const {status, headers} = await fetch(url, {method: 'POST', body: form, signal: end.signal})
    return {status, etag: headers.get('etag') ?? undefined}
  } finally {
    clearTimeout(limit)
    isLeft.removeEventListener('abort', abort)
  }
}
