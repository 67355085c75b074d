/** A browser's first frame stands in public/index.html, and goes with the first thing drawn. */
export function keepStartPicture(): void {}
export function hideStartPicture(): void {}
