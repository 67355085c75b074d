import {Picture} from '../Picture'
import {Tap} from '../Tap'
import type {AnyText} from '@/values/records'

type CheckBoxProps = {
  checked: boolean
  /** Without it the box is read-only. */
  onToggle?: () => unknown
  /** Text for screen readers: the text beside the box. */
  label: AnyText
}

export function CheckBox({checked, onToggle, label}: CheckBoxProps) {
  const picture = checked ? 'rect_checkbox_checked.svg' : 'rect_checkbox_empty.svg'
  return (
    <Tap role="checkbox" checked={checked} label={label} onPress={onToggle} reach={10}>
      <Picture name={picture} width={24} height={24} />
    </Tap>
  )
}
