export type Method = 'GET' | 'POST' | 'PUT' | 'DELETE' | 'PATCH'
export type Json = Record<string, unknown>
export type HttpAnswer = {status: number; text: string}

/** Stands in for a response that came too late. */
export const requestTimeoutResponse: HttpAnswer = {status: 408, text: ''}

export type Exchange = {
  url: string
  method: Method
  headers: Record<string, string>
  /** The exact text that was signed. */
  body: string
  /** `false` for requests that sign a body without sending it. */
  sendsBody?: boolean
  /** Seconds for the whole request. 0 or less means no limit. */
  timeout: number
}

export async function exchange({
  url,
  method,
  headers,
  body,
  sendsBody = method !== 'GET',
  timeout,
}: Exchange): Promise<HttpAnswer> {
  const abort = new AbortController()
  let late = false
  const timer =
    timeout > 0 &&
    setTimeout(() => {
      late = true
      abort.abort()
    }, timeout * 1000)
  try {
    const answer = await fetch(url, {
      method,
      headers,
      body: sendsBody ? body : undefined,
      signal: abort.signal,
    })
    return {status: answer.status, text: await answer.text()}
  } catch (error) {
    if (late) return requestTimeoutResponse
    throw error
  } finally {
    if (timer) clearTimeout(timer)
  }
}

/** Parses the body of a response. Throws when it is no object. */
export function parseObject(text: string): Json {
  const value: unknown = JSON.parse(text)
  if (typeof value !== 'object' || value === null || Array.isArray(value)) throw new Error('The answer is no object')
  return value as Json
}

/** Like `parseObject`, but returns `undefined` for anything else, for example a proxy's page. */
export function findObject(text: string): Json | undefined {
  try {
    return parseObject(text)
  } catch {
    return undefined
  }
}

/** Reads a whole number, which may arrive as a text. */
export function readCode(code: unknown, name: string): number {
  if (!/^\s*-?\d+\s*$/.test(String(code))) throw new Error(`"${name}" is no number`)
  return Number(code)
}

/** Returns the status code of the body. */
export const bodyCode = ({statusCode, status_code}: Json) => readCode(statusCode ?? status_code, 'statusCode')

/** The status code as text. Servers spell its key `status_code` or `statusCode`. */
export function codeIn({status_code, statusCode}: Json): string {
  const code = status_code ?? statusCode
  return typeof code === 'string' || typeof code === 'number' ? String(code) : ''
}

/** Returns the message for the user, or `''`. Each back end has its own key for it. */
export const messageOf = ({user_message, userMessage}: Json) =>
  [user_message, userMessage].find((words): words is string => typeof words === 'string' && !!words) ?? ''

export const isUnauthorized = (status: number) => status === 401 || status === 403
export const isServerError = (status: number) => String(status).startsWith('5')
