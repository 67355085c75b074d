/** Earlier versions of the app have made it too. */
export const contactsFile = 'contacts.db'
