import {Heading} from '@/design/Heading'

export function HomeHeading({text}: {text: string}) {
  return (
    <Heading size={14} weight={500}>
      {text}
    </Heading>
  )
}
