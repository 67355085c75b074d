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

/** Sends a file as the last part of a form, to an address that was made for it alone. */
export async function uploadFile(url: string, fields: Record<string, string>, file: PickedFile) {
  const form = new FormData()
  for (const [field, value] of Object.entries(fields)) form.append(field, value)
  form.append('file', filePart(file, 'application/octet-stream'))
  const {status, headers} = await fetch(url, {method: 'POST', body: form})
  return {status, etag: headers.get('etag') ?? undefined}
}
