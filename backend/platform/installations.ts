/*
 * Gives installations their tokens without storing anything. A token is the hash of its kind and
 * the installation's id, so a check computes it again and compares. Registration returns a refresh
 * token and a first auth token, and renewal expects that refresh token in the `authorization`
 * header. The two exported checks let other features demand the same project and auth token.
 */
import {createHash} from 'node:crypto'
import {record, text} from '@/values/records'
import {setting} from '@/platform/settings'
import {HttpError} from '../server/answers'
import type {Call, Feature} from '../server/feature'

const project = `v1/projects/:project`

/** Replaces Firebase Installations, which gives each phone and browser an id, and tokens for its other services. */
export const installations: Feature = {
  open: {
    [`POST platform installations/${project}/installations`]: register,
    [`POST platform installations/${project}/installations/:id/authTokens::generate`]: renew,
  },
}

/**
 * The kind is part of the hash, so the refresh token and the auth token of one id differ.
 */
const signed = (kind: string, id: string) => createHash('sha256').update(`${kind} ${id}`).digest('hex')
/**
 * 604800 seconds are 7 days of 86400 seconds.
 */
const lend = (id: string) => ({token: signed('token', id), expiresIn: '604800s'})

/** Accepts only this app's project, with its key. */
export function checkProject({params, query}: Call) {
  if (params.project !== setting('PROJECT_ID') || query.key !== setting('FIREBASE_CURRENT_KEY'))
    throw new HttpError(403)
}

export function checkInstallation(id: string, token: string) {
  if (token !== signed('token', id)) throw new HttpError(401)
}

function register(call: Call) {
  checkProject(call)
  const {fid} = call.read({fid: text, appId: text, authVersion: text, sdkVersion: text})
  // An id has 22 characters. The first is c, d, e or f, because Firebase ids begin with the bits
  // 0111, which leaves just these four letters in base64.
  if (!/^[c-f][\w-]{21}$/.test(fid)) throw new HttpError(400)
  return {fid, refreshToken: signed('refresh', fid), authToken: lend(fid)}
}

function renew(call: Call) {
  checkProject(call)
  const {id = ''} = call.params
  call.read({installation: record({appId: text, sdkVersion: text})})
  if (call.headers.authorization !== `FIS_v2 ${signed('refresh', id)}`) throw new HttpError(401)
  return lend(id)
}
