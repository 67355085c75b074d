/** The browser build is served by the back end itself. */
export const backendOrigin = () => location.origin
