/** A browser tells nobody which apps are there, but it can show any page. */
export const canOpenLink = async (link: string) => link.startsWith('https://')
