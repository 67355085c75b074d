/**
 * Limits a mode to two strings, so others fail to compile.
 */
export type MapScreenMode = 'eds' | 'tindra'
