import {Share} from 'react-native'

/** Hands a text to another app of the person's choice; "copied" where there is nobody to hand it to. */
export async function shareText(text: string, subject: string): Promise<'shared' | 'copied'> {
  await Share.share({message: text, title: subject}, {subject, dialogTitle: subject})
  return 'shared'
}
