import {getDocumentAsync} from 'expo-document-picker'
import {filePart} from './filePart'

/** A file that the user has picked. */
export type PickedFile = {
  name: string
  size: number
  uri: string
  /** The content, in browsers only. */
  file?: File
}

/** Opens the file picker for these MIME types. Returns `undefined` when the user cancels. */
export async function pickFile(kinds: string[]): Promise<PickedFile | undefined> {
  const {assets} = await getDocumentAsync({type: kinds, base64: false})
  const picked = assets?.[0]
  return picked && {name: nameOf(picked), size: picked.size ?? 0, uri: picked.uri, file: picked.file}
}

let photos = 0

/**
 * Safari gives all photos that the user takes the name image.jpg. Callers compare names to notice a file that is picked
 * twice.
 */
const nameOf = ({name}: {name: string}) => (/^image\.jpe?g$/.test(name) ? `foto-${++photos}.jpg` : name)

/** Bytes per second. A slower upload counts as failed. */
const minBytesPerSecond = 32 * 1024

/**
 * Uploads a file as the last part of a form to a presigned URL. Throws when `isLeft` is aborted, or when the upload is
 * too slow.
 */
export async function uploadFile(url: string, fields: Record<string, string>, file: PickedFile, isLeft: AbortSignal) {
  const form = new FormData()
  for (const [field, value] of Object.entries(fields)) form.append(field, value)
  form.append('file', filePart(file, 'application/octet-stream'))
  const end = new AbortController()
  const abort = () => end.abort()
  isLeft.addEventListener('abort', abort)
  const limit = setTimeout(abort, 30_000 + (file.size / minBytesPerSecond) * 1000)
  try {
    const {status, headers} = await fetch(url, {method: 'POST', body: form, signal: end.signal})
    return {status, etag: headers.get('etag') ?? undefined}
  } finally {
    clearTimeout(limit)
    isLeft.removeEventListener('abort', abort)
  }
}
