import {setting} from '@/platform/settings'
import {formatAnswer} from './answerFormat'

/** Stands in seeds for the address under which the app reached this back end. */
const here = 'http://back-end.invalid'

export const link = (path: `/${string}`) => here + path

/** A drawn picture around an icon of the open set that the app uses too. */
export const picture = (icon: string) => link(`/resources/pictures/${icon}.svg`)

/** The same with a campaign's words on it: wide for a banner, tall for a card of its own. */
export const poster = (format: 'wide' | 'tall' | 'coupon' | 'strip', icon: string, title: string, text: string) =>
  link(`/resources/campaigns/${format}/${icon}.svg?${new URLSearchParams({title, text}).toString()}`)

/** An answer's JSON text, with its links leading here. */
export const toJson = (answer: object, origin: string) =>
  JSON.stringify(formatAnswer(answer)).replaceAll(`${here}/`, `${origin}/`)

/** Opens a screen of the app. */
export const appLink = (path: `/${string}`) => setting('APP_LINK_DOMAIN') + path
