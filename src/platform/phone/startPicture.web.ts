/** In a browser, index.html contains the splash screen, and the first render replaces it. */
export function keepStartPicture(): void {}
export function hideStartPicture(): void {}
