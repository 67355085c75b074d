import {OrvelButton} from '@/design/OrvelButton'
import {OrvelButtonStyle} from '@/design/OrvelButtonStyle'
import {useContentName} from '@/design/pageContent'
import {PicturePage} from '@/design/PicturePage'

type EndPageProps = {
  picture: string
  title: string
  text: string
  link: string
  onLink: () => unknown
  label: string
  onPress: () => unknown
}

/** End of a payment without a receipt. The user can leave it only with its two buttons. */
export function EndPage({picture, title, text, link, onLink, label, onPress}: EndPageProps) {
  useContentName(title)
  return (
    <PicturePage
      stays
      picture={picture}
      title={title}
      text={text}
      bottom={
        <>
          <OrvelButton label={link} style={OrvelButtonStyle.text} wide onPressed={onLink} />
          <OrvelButton label={label} wide onPressed={onPress} />
        </>
      }
    />
  )
}
