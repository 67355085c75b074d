/*
 * Puts the style rules that a Leaflet map needs into the page as one `<style>` element. Most of
 * them are a constant string, completed with the focus colour when the module loads. The exported
 * function adds the font rule and appends the result to the document's head, and a flag of the
 * module limits this to the first call.
 */
import {fontFace} from '@/platform/phone/fonts'
import {kitBlue} from '../palette'

/**
 * The rules of Leaflet's own style sheet, without controls that this app doesn't show. The focus ring is a frame over
 * the map, because an outline would lie under the tiles.
 */
const rules = `
.leaflet-pane,.leaflet-tile,.leaflet-marker-icon,.leaflet-tile-container,.leaflet-layer{position:absolute;left:0;top:0}
.leaflet-container{overflow:hidden;background:#F3F1EA;outline:0;-webkit-tap-highlight-color:transparent}
.leaflet-container:focus-visible::after{content:"";position:absolute;inset:0;z-index:1000;border:3px solid ${kitBlue};pointer-events:none}
.leaflet-tile,.leaflet-marker-icon{user-select:none;-webkit-user-select:none;-webkit-user-drag:none}
.leaflet-container.leaflet-touch-zoom{touch-action:pan-x pan-y}
.leaflet-container.leaflet-touch-drag{touch-action:pinch-zoom}
.leaflet-container.leaflet-touch-drag.leaflet-touch-zoom{touch-action:none}
.leaflet-tile{visibility:hidden;max-width:none!important;pointer-events:none}
.leaflet-tile-loaded{visibility:inherit}
.leaflet-pane{z-index:400}
.leaflet-tile-pane{z-index:200}
.leaflet-marker-pane{z-index:600}
.leaflet-zoom-animated{transform-origin:0 0}
.leaflet-zoom-anim .leaflet-zoom-animated{will-change:transform;transition:transform .25s cubic-bezier(0,0,.25,1)}
.leaflet-zoom-anim .leaflet-tile,.leaflet-pan-anim .leaflet-tile{transition:none}
.leaflet-grab{cursor:grab}
.leaflet-dragging .leaflet-grab{cursor:grabbing}
.leaflet-interactive{cursor:pointer}
.leaflet-bottom{position:absolute;bottom:0;right:0;z-index:1000;font-size:10px;background:#FFFC}
.map-marker svg{display:block;overflow:visible;filter:drop-shadow(0 2px 3px #0C122D40)}
.map-marker span{position:absolute;top:-6px;right:-6px;min-width:18px;height:18px;padding:0 4px;box-sizing:border-box;
border:2px solid #FFF;border-radius:9px;color:#FFF;font-size:10px;line-height:14px;text-align:center}
.map-group{box-sizing:border-box;border:7px solid #242A4280;border-radius:50%;background:#242A42;background-clip:padding-box;
color:#FFF;font-size:16px;line-height:30px;text-align:center}
`

/**
 * Lives as long as the module, like the sheet, which nothing here takes out of the page again.
 */
let isAdded = false

/**
 * Has to run in a browser, since it needs `document`. Further calls return at once, so several
 * maps can share one sheet.
 */
export function addLeafletStyles() {
  if (isAdded) return
  isAdded = true
  const sheet = document.createElement('style')
  // The font is looked up at the first call, not on import.
  sheet.textContent = `${rules}.leaflet-container{font-family:${fontFace(500).fontFamily};font-weight:500}`
  document.head.append(sheet)
}
