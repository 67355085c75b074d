/** Browsers don't tell which apps are installed, but can open any web page. */
export const canOpenLink = async (link: string) => link.startsWith('https://')
