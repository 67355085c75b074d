/** Keep this name: earlier versions of the app have created the file. */
export const contactsFile = 'contacts.db'
