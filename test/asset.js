/**
 * Gives every importer the same object with a fixed `uri`.
 */
export default {uri: 'asset'}
