/** Where the local back end answers: it serves the browser build itself. */
export const localOrigin = () => location.origin
