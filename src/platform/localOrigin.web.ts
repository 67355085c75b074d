/** Origin of the local back end, which also serves the browser build. */
export const localOrigin = () => location.origin
