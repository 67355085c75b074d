import {setting} from '@/platform/settings'
import {formatAnswer} from './answerFormat'

/** Placeholder in seeds for the address under which the app has reached this back end. */
const here = 'http://back-end.invalid'

export const link = (path: `/${string}`) => here + path

/** Returns the URL of a picture with an icon of the icon set that the app uses, too. */
export const picture = (icon: string) => link(`/resources/pictures/${icon}.svg`)

/** Like `picture`, with the text of a campaign: wide for a banner, tall for a card. */
export const poster = (format: 'wide' | 'tall' | 'coupon' | 'strip', icon: string, title: string, text: string) =>
  link(`/resources/campaigns/${format}/${icon}.svg?${new URLSearchParams({title, text}).toString()}`)

/** Returns the JSON of a response, whose links lead to this back end. */
export const toJson = (answer: object, origin: string) =>
  JSON.stringify(formatAnswer(answer)).replaceAll(`${here}/`, `${origin}/`)

/** Returns a link that opens a page of the app. */
export const appLink = (path: `/${string}`) => setting('APP_LINK_DOMAIN') + path
