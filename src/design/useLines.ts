import {useScreenSize} from './screen'

/** The lines of a text are made for usual phones: on a narrow one they break by themselves. */
export const useLines = (text: string) => (useScreenSize().width < 360 ? text.replace('\n', ' ') : text)
