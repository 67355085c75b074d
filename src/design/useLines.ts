import {useScreenSize} from './screen'

/** Removes a fixed line break on narrow screens, where the text wraps differently. */
export const useLines = (text: string) => (useScreenSize().width < 360 ? text.replace('\n', ' ') : text)
