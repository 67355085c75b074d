/** Size and safe edges of the app's frame, as far as they are known before anything has been drawn. */
export function firstFrame() {
  const root = document.getElementById('root')
  if (!root?.clientWidth || !root.clientHeight) return null
  return {
    frame: {x: 0, y: 0, width: root.clientWidth, height: root.clientHeight},
    insets: {top: 0, right: 0, bottom: 0, left: 0},
  }
}

/** The page sees to it (public/index.html). */
export const useFrameWidth = () => '100%' as const
