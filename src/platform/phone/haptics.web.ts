export function tapFeedback(strength: 'light' | 'medium') {
  navigator.vibrate?.(strength === 'light' ? 5 : 15)
}
