/*
 * Shows a map in the browser with Leaflet and keeps its markers in step with the props and the
 * camera. Moves come from the camera through `go`. When Leaflet ends a move, `rest` hands the new
 * view to the camera, redraws the markers and reports `onIdle`. Markers appear once the pictures
 * have been fetched and the camera has a view, which the first `show` provides if no earlier map
 * did. After `remove` the object can't be used again.
 */
import {
  CRS,
  divIcon,
  latLng,
  latLngBounds,
  map as newMap,
  marker as newMarker,
  tileLayer,
  type Map as Leaflet,
  type Marker,
} from 'leaflet'
import {address} from '@/platform/address'
import {setting} from '@/platform/settings'
import {imageRetryMs} from '../imageRetry'
import {fetchPictures, findDrawing} from '../Picture'
import {groupMargin, markersInSight, type DrawnMarker} from './groups'
import {addLeafletStyles} from './leafletStyles'
import type {CameraMove} from './MapCamera'
import {isWithin, type MapProps, type VisibleMapArea, type Place} from './mapProps'

/** Evaluates Leaflet, which otherwise happens when the first map opens and takes noticeable time. */
export const wakeLibrary = () => typeof newMap

export class LeafletMap {
  private leaflet: Leaflet
  /**
   * The markers on the map, each with the data it was drawn from, so that `drawMarkers` can tell
   * which ones have changed.
   */
  private shown = new Map<string, {marker: Marker; from: DrawnMarker; isSelected: boolean}>()
  private stopObeying: () => void
  private hasPictures = false
  private isGone = false
  /**
   * Counts failures for each tile element. The weak keys let the counts go together with the tiles
   * that Leaflet drops.
   */
  private readonly tileFailures = new WeakMap<HTMLElement, number>()

  constructor(
    frame: HTMLElement,
    private props: MapProps,
  ) {
    addLeafletStyles()
    const {view, start, startZoom} = this.camera
    const zoom = view?.zoom ?? startZoom
    this.leaflet = newMap(frame, {
      center: this.middleFor(view?.centre ?? start, zoom),
      zoom,
      minZoom: 3,
      maxZoom: 19,
      zoomControl: false,
      attributionControl: !!setting('MAP_TILES_CREDIT'),
      maxBoundsViscosity: 1,
    })
    this.leaflet.attributionControl?.setPrefix(false)
    tileLayer(address('MAP_TILES_URL'), {maxZoom: 19, attribution: setting('MAP_TILES_CREDIT'), keepBuffer: 4})
      .on('tileerror', ({tile}) => this.fetchAgain(tile as HTMLImageElement))
      .addTo(this.leaflet)
    // Leaflet has already set its first view, so that one doesn't reach `rest`. The handlers read
    // `this.props` when they run and thus follow later calls of `show`.
    this.leaflet
      .on('moveend', () => this.rest())
      .on('movestart', () => this.props.onMoveStart?.())
      .on('click', ({latlng}) => this.props.onTap?.({latitude: latlng.lat, longitude: latlng.lng}))
    frame.addEventListener('pointerdown', () => this.props.onTouch?.())
    // The camera may pass on a waiting move at once, so `leaflet` and its listeners must exist
    // before this.
    this.stopObeying = this.camera.obey(move => this.go(move))
    void fetchPictures().then(() => {
      this.hasPictures = true
      if (!this.isGone) this.drawMarkers()
    })
  }

  private get camera() {
    return this.props.camera
  }

  /** Leaflet itself requests a missing tile only when the user moves the map away and back. */
  private fetchAgain(tile: HTMLImageElement) {
    // The count is 1 at the first failure and sets the delay before the next request.
    const failures = (this.tileFailures.get(tile) ?? 0) + 1
    this.tileFailures.set(tile, failures)
    // Setting `src` again makes the browser request the image again, even with the same address. A
    // tile that has left the page meanwhile is skipped.
    setTimeout(() => {
      if (tile.isConnected) tile.setAttribute('src', tile.src)
    }, imageRetryMs(failures))
  }

  remove() {
    // Must come first: `rest` checks it when `leaflet.remove()` ends a running move.
    this.isGone = true
    this.stopObeying()
    this.leaflet.remove()
    // Leaflet ends a running zoom later, and would throw because the map has been removed.
    Object.assign(this.leaflet, {_animatingZoom: false})
  }

  /**
   * With `pan: false`, Leaflet keeps the top left corner in place instead of the centre. A changed
   * size ends in `moveend`, so `rest` then reads the new view.
   */
  measure() {
    this.leaflet.invalidateSize({pan: false})
  }

  /**
   * Expects the same camera as the constructor, which is the only place where the map is connected
   * to it.
   */
  show(props: MapProps) {
    const isFirst = !this.camera.view
    this.props = props
    if (isFirst) this.rest()
    else this.drawMarkers()
  }

  private rest() {
    // Removing the map ends a running move, which calls this function.
    if (this.isGone) return
    const view = this.viewNow()
    this.camera.rest(view)
    this.drawMarkers()
    this.props.onIdle?.(view)
  }

  /** Returns the part of the map that no panel covers. */
  private viewNow(): VisibleMapArea {
    const {x, y} = this.leaflet.getSize()
    const {top = 0, right = 0, bottom = 0, left = 0} = this.props.padding ?? {}
    const at = (across: number, down: number) => {
      const {lat, lng} = this.leaflet.containerPointToLatLng([across, down])
      return {latitude: lat, longitude: lng}
    }
    // For example, in a frame of 375 × 600 with a panel of 200 at the bottom, the corners are (0,
    // 0) and (375, 400), and the centre is (187.5, 200).
    const [northWest, southEast] = [at(left, top), at(x - right, y - bottom)]
    return {
      centre: at((left + x - right) / 2, (top + y - bottom) / 2),
      zoom: this.leaflet.getZoom(),
      bounds: {
        north: northWest.latitude,
        south: southEast.latitude,
        east: southEast.longitude,
        west: northWest.longitude,
      },
    }
  }

  /** Returns the centre of the whole map for which a place lies in the centre of the uncovered part. */
  private middleFor({latitude, longitude}: Place, zoom: number) {
    const {top = 0, right = 0, bottom = 0, left = 0} = this.props.padding ?? {}
    // Works without `this.leaflet`, because the constructor calls this before the map exists. With
    // a bottom panel of 200 the centre moves 100 pixels down, so in a frame 600 high the place
    // appears at 200 instead of 300: in the middle of the uncovered 400.
    const middle = CRS.EPSG3857.latLngToPoint(latLng(latitude, longitude), zoom)
    return CRS.EPSG3857.pointToLatLng(middle.add([(right - left) / 2, (bottom - top) / 2]), zoom)
  }

  private go(move: CameraMove) {
    const {top = 0, right = 0, bottom = 0, left = 0} = this.props.padding ?? {}
    if ('around' in move) {
      const {margin, around} = move
      const bounds = latLngBounds(around.map(({latitude, longitude}) => [latitude, longitude]))
      // The padding adds the panels to the margin, so all places end up in the uncovered part.
      // `maxZoom` limits the zoom when the places lie close together or coincide.
      this.leaflet.fitBounds(bounds, {
        paddingTopLeft: [left + margin, top + margin],
        paddingBottomRight: [right + margin, bottom + margin],
        maxZoom: 17,
      })
      return
    }
    const {centre, zoom} = move
    // With `animate: true`, Leaflet also animates moves that go further than one screen, where it
    // would otherwise jump.
    this.leaflet.setView(this.middleFor(centre, zoom), zoom, {animate: true})
  }

  private drawMarkers() {
    // Whichever arrives last, the pictures or the view, calls this function again.
    if (!this.hasPictures || !this.camera.view) return
    const {ownPosition, selected} = this.props
    // Starts as all markers that should be on the map. The loop over `shown` takes out those that
    // can stay, which leaves the ones to add. The prefix in the keys keeps a marker whose id is
    // `me` apart from the user's position.
    const wanted = new Map<string, DrawnMarker>()
    if (ownPosition) wanted.set('me', {...ownPosition, id: 'me', picture: 'marker_me.png', size: 28, isCentred: true})
    for (const marker of markersInSight(this.props, this.wholeView())) wanted.set(`marker ${marker.id}`, marker)

    for (const [id, {marker, from, isSelected}] of this.shown) {
      const now = wanted.get(id)
      if (now && isSame(now, from) && isSelected === (now.id === selected)) wanted.delete(id)
      else {
        // A marker that has changed is removed here and drawn anew by the next loop, under the
        // same key.
        marker.remove()
        this.shown.delete(id)
      }
    }
    for (const [id, from] of wanted) {
      const isSelected = id !== 'me' && from.id === selected
      const marker = this.newMarker(from, id === 'me', isSelected)
      this.shown.set(id, {marker: marker.addTo(this.leaflet), from, isSelected})
    }
    // This is only the uncovered part, whereas `wholeView` decides what is drawn: a marker under a
    // panel is on the map, but the Tab key skips it.
    const {bounds} = this.camera.view
    for (const {marker, from} of this.shown.values()) {
      // The Tab key ends at the last visible marker. The arrow keys move the map.
      const isReached = isWithin(bounds, from) && !this.props.isListed?.(from.id)
      // Markers that can't be tapped have `keyboard` off and are left alone. The element exists
      // because each marker here has been added to the map.
      if (marker.options.keyboard) marker.getElement()!.tabIndex = isReached ? 0 : -1
    }
  }

  /** Returns the whole map, including the parts under panels, which the user may move aside at any time. */
  private wholeView(): VisibleMapArea {
    // `drawMarkers` returns early without a view, so `camera.view` is set here. Zoom and bounds
    // come straight from Leaflet.
    const bounds = this.leaflet.getBounds()
    return {
      ...this.camera.view!,
      zoom: this.leaflet.getZoom(),
      bounds: {
        north: bounds.getNorth(),
        south: bounds.getSouth(),
        east: bounds.getEast(),
        west: bounds.getWest(),
      },
    }
  }

  private newMarker(from: DrawnMarker, isMe: boolean, isSelected: boolean) {
    const {latitude, longitude, label, members, isOff} = from
    const isTapped = !isMe && !isOff
    // Leaflet stacks markers by latitude. The offsets lift the selected marker above the others
    // and put the user's position below them. Without `autoPanOnFocus: false`, tabbing to a marker
    // near the edge would move the map.
    const marker = newMarker([latitude, longitude], {
      icon: iconOf(from, isSelected),
      interactive: isTapped,
      keyboard: isTapped,
      autoPanOnFocus: false,
      zIndexOffset: isSelected ? 10_000 : isMe ? -10_000 : 0,
    })
    // Leaflet creates the element only when the marker is added, so the attributes can't be set
    // earlier.
    marker.on('add', () => {
      const element = marker.getElement()!
      const name = members ? `${members.length} lugares` : isMe ? 'Tu ubicación' : label
      if (name) element.setAttribute('aria-label', name)
      element.role = isTapped ? 'button' : 'img'
    })
    // Leaflet also sends `click` when Enter is pressed on a focused marker. `from` stays current,
    // because a marker whose data change is replaced.
    if (isTapped) marker.on('click', () => this.tap(from))
    return marker
  }

  /**
   * A tap on a group zooms to its members by way of the camera, which returns to `go`.
   */
  private tap({id, members}: DrawnMarker) {
    if (!members) return this.props.onMarkerTap?.(id)
    this.camera.fit(members, groupMargin(members.length, this.leaflet.getSize().y))
  }
}

/**
 * Groups are the same only if they are the same object; one that has been made anew is drawn anew.
 * Single markers are compared by content, so equal data in new objects keep their element.
 */
const isSame = (one: DrawnMarker, other: DrawnMarker) =>
  one === other || (!one.members && !other.members && JSON.stringify(one) === JSON.stringify(other))

function iconOf({picture, size = 40, isCentred, members, badge}: DrawnMarker, isSelected: boolean) {
  // A selected marker grows by a quarter, for example from 40 to 50 pixels.
  const width = isSelected ? size * 1.25 : size
  if (members) {
    const html = String(members.length)
    return divIcon({html, className: 'map-group', iconSize: [width, width], iconAnchor: [width / 2, width]})
  }
  // An unknown picture gives an empty drawing, so the marker still has a size and can be tapped.
  const [across, down, svg] = findDrawing(picture) ?? [24, 24, '']
  // Keeps the proportions: a drawing 30 across and 42 down becomes 56 high at a width of 40.
  const height = (width * down) / across
  const html = document.createElement('div')
  html.innerHTML = `<svg viewBox="0 0 ${across} ${down}" width="${width}" height="${height}" aria-hidden="true">${svg}</svg>`
  if (badge) {
    const disc = document.createElement('span')
    disc.textContent = badge.text
    disc.style.background = badge.color
    html.append(disc)
  }
  // The anchor is the point of the icon that lies on the place: the middle of the lower edge, or
  // the centre if `isCentred`. It is derived from the final size, so selecting a marker doesn't
  // shift its tip.
  return divIcon({
    html,
    className: 'map-marker',
    iconSize: [width, height],
    iconAnchor: [width / 2, isCentred ? height / 2 : height],
  })
}
