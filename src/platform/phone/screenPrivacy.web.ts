/** A browser shows no list of its pages' contents that a page could keep out of. */
export function keepScreenPrivate(_isOn: boolean) {}
