/** Returns size and safe area of the app, if they are known before the first render. */
export function firstFrame() {
  const root = document.getElementById('root')
  if (!root?.clientWidth || !root.clientHeight) return null
  return {
    frame: {x: 0, y: 0, width: root.clientWidth, height: root.clientHeight},
    insets: {top: 0, right: 0, bottom: 0, left: 0},
  }
}

/** index.html limits the width. */
export const useFrameWidth = () => '100%' as const
