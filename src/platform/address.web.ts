/** The browser build is served by the back end itself. */
export const backendOrigin = () => window.location.origin
