/** Does nothing: pages cannot prevent screenshots in a browser. */
export function keepScreenPrivate(_isOn: boolean) {}
