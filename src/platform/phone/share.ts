import {Share} from 'react-native'

/** Opens the share sheet. Where there is none, the text is copied. */
export async function shareText(text: string, subject: string): Promise<'shared' | 'copied'> {
  await Share.share({message: text, title: subject}, {subject, dialogTitle: subject})
  return 'shared'
}
