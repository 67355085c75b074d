/** A phone has all of its version's code from the beginning. */
export const followNewBuilds = () => {}
