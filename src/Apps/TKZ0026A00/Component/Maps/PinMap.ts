/*
 * Draws points on a Leaflet map, grouped into clusters, and reports taps and moves through the
 * callbacks in its settings. New points and the end of a move both lead to a redraw, which
 * compares the spots in view with the markers held by key, removes those that left and adds those
 * that came. Which pins are enlarged is remembered by key apart from the markers, so it outlasts
 * them. The owner has to call destroy() at the end, or the resize observer stays connected.
 */
import * as L from 'leaflet';
import 'leaflet/dist/leaflet.css';
import { PointClusters, type Spot } from '@/services/points/map/PointClusters';
import { keyOf } from '@/services/points/pointShapes';
import type { AnyPoint, LatLng, MapViewData } from '@/services/points/contract/records';
import { PIN_FOLDER, pinName } from './pins';

const POLAND = { center: { lat: 52.08293953784686, lng: 19.072915 }, zoom: 6 };
const ATTRIBUTION =
  '&copy; <a href="https://www.openstreetmap.org/copyright" target="_blank" rel="noopener">OpenStreetMap</a>';
/**
 * The anchor is the pixel of the image that lies on the place: the middle across, 24 of 48, and 10
 * above the lower edge.
 */
const NORMAL: L.BaseIconOptions = { iconSize: [48, 58], iconAnchor: [24, 48] };
const ENLARGED: L.BaseIconOptions = { iconSize: [72, 81], iconAnchor: [36, 72] };
/** Of the map's size: what is drawn beyond each edge, so that a drag doesn't uncover an empty map. */
const MARGIN = 0.3;

export interface PinMapSettings {
  tiles: string;
  options: L.MapOptions;
  pinOf(point: AnyPoint, isEnlarged: boolean): string;
  clusterName(count: number): string;
  onMove(): void;
  onPin(point: AnyPoint): void;
  /** The map itself was tapped, or a popup has closed. */
  onDismiss(): void;
}

/** A street map with pins. It holds markers for what is in view only, and keeps each for as long as it is. */
export class PinMap {
  private readonly fMap: L.Map;
  private readonly fResizes: ResizeObserver;
  private readonly fMarkers = new Map<string, { marker: L.Marker; spot: Spot }>();
  private readonly fEnlarged = new Set<string>();
  private fClusters = new PointClusters([]);

  constructor(
    element: HTMLElement,
    private readonly fSettings: PinMapSettings,
  ) {
    const isCalm = matchMedia('(prefers-reduced-motion: reduce)').matches;
    const motion = { zoomAnimation: !isCalm, fadeAnimation: !isCalm };
    // The settings' options are spread last and so win over the defaults. Leaflet's own tracking
    // of the window is off because the observer below watches the element itself.
    this.fMap = L.map(element, {
      ...POLAND,
      minZoom: 6,
      maxZoom: 18,
      trackResize: false,
      ...motion,
      ...fSettings.options,
    });
    this.fMap.attributionControl?.setPrefix(false);
    L.tileLayer(fSettings.tiles, { attribution: ATTRIBUTION }).addTo(this.fMap);
    // The first view is set while the map is created, before this listener exists, so it isn't
    // reported as a move.
    this.fMap.on('moveend', () => {
      this.draw();
      fSettings.onMove();
    });
    this.fMap.on('click popupclose', () => fSettings.onDismiss());
    // The keyboard changes the size too, and that is no move of the customer's.
    this.fResizes = new ResizeObserver(() => this.resize());
    this.fResizes.observe(element);
  }

  get viewData(): MapViewData {
    const center = this.fMap.getCenter();
    // From the centre to a corner, so the circle covers the whole view; 12 345 metres give a
    // radius of 12.
    const metres = this.fMap.getBounds().getNorthWest().distanceTo(center);
    return {
      zoom: this.fMap.getZoom(),
      center: { lat: center.lat, lng: center.lng },
      radius: Math.round(metres / 1000),
    };
  }

  show(points: readonly AnyPoint[]): void {
    this.fClusters = new PointClusters(points);
    this.draw();
  }

  /** `clear` is how many pixels at the right and at the bottom are covered by something else. */
  focus(place: LatLng, zoom: number, [right, bottom]: readonly [number, number] = [0, 0]): void {
    // Moves the centre by half of what is covered: with 400 pixels hidden at the right it lies 200
    // to the right of the place, which then shows in the middle of the free part. Pixels are
    // projected at the target zoom, as they differ from zoom to zoom.
    const centre = this.fMap.project(place, zoom).add([right / 2, bottom / 2]);
    // A zoom that is being animated would swallow the next one.
    this.fMap.setView(this.fMap.unproject(centre, zoom), zoom, {
      animate: zoom === this.fMap.getZoom() ? undefined : false,
    });
  }

  showCountry(): void {
    this.fMap.setView(POLAND.center, POLAND.zoom, { animate: false });
  }

  markerOf(point: AnyPoint): L.Marker | undefined {
    return this.fMarkers.get(keyOf(point))?.marker;
  }

  /** Also holds for a marker that is made later. */
  setEnlarged(point: AnyPoint, isEnlarged: boolean): void {
    // The set has to change first, since pinIcon() reads it to choose the image and size.
    if (isEnlarged) this.fEnlarged.add(keyOf(point));
    else this.fEnlarged.delete(keyOf(point));
    this.markerOf(point)
      ?.setIcon(this.pinIcon(point))
      .setZIndexOffset(isEnlarged ? 1000 : 0);
  }

  openPopup(content: HTMLElement, place: LatLng): void {
    // Without autoPan the opening doesn't move the map, so it causes no redraw and no onMove.
    this.fMap.openPopup(content, place, { offset: [0, -42], minWidth: 220, autoPan: false });
  }

  closePopup(): void {
    this.fMap.closePopup();
  }

  destroy(): void {
    this.fResizes.disconnect();
    // Listeners go first, so that taking down an open popup doesn't call onDismiss.
    this.fMap.off().remove();
  }

  private resize(): void {
    this.fMap.invalidateSize({ pan: false, debounceMoveend: false });
  }

  private draw(): void {
    const bounds = this.fMap.getBounds().pad(MARGIN);
    const area = { north: bounds.getNorth(), west: bounds.getWest(), south: bounds.getSouth(), east: bounds.getEast() };
    const spots = new Map(this.fClusters.spotsIn(area, this.fMap.getZoom()).map((spot) => [spot.key, spot]));
    for (const [key, { marker }] of this.fMarkers) {
      if (spots.has(key)) continue;
      marker.remove();
      this.fMarkers.delete(key);
    }
    // A kept marker still gets the new spot, so that a tap hands out the latest record under that
    // key.
    for (const [key, spot] of spots)
      this.fMarkers.set(key, { spot, marker: this.fMarkers.get(key)?.marker ?? this.addMarker(spot) });
  }

  private addMarker(spot: Spot): L.Marker {
    const isCluster = spot.count > 1;
    const name = isCluster ? this.fSettings.clusterName(spot.count) : pinName(spot.point);
    const icon = isCluster ? clusterIcon(spot.count) : this.pinIcon(spot.point);
    const zIndexOffset = this.fEnlarged.has(spot.key) ? 1000 : 0;
    const marker = L.marker(spot, { icon, alt: name, title: name, zIndexOffset, autoPanOnFocus: false });
    const choose = () => {
      // Two levels closer, held to the map's greatest zoom: from 17 it goes to 18.
      if (isCluster) this.fMap.setView(spot, this.fMap.getZoom() + 2);
      else this.fSettings.onPin((this.fMarkers.get(spot.key)?.spot ?? spot).point);
    };
    marker.on('click', choose);
    // The icon is an image or a div, for which the browser doesn't turn these keys into a click.
    marker.on('keypress', ({ originalEvent }) => ['Enter', ' '].includes(originalEvent.key) && choose());
    return marker.addTo(this.fMap);
  }

  private pinIcon(point: AnyPoint): L.Icon {
    const isEnlarged = this.fEnlarged.has(keyOf(point));
    return L.icon({
      iconUrl: this.fSettings.pinOf(point, isEnlarged),
      className: 'map-pin',
      ...(isEnlarged ? ENLARGED : NORMAL),
    });
  }
}

function clusterIcon(count: number): L.DivIcon {
  const html = `<img src="${PIN_FOLDER}big-pin-map.svg" alt=""><span>${count}</span>`;
  return L.divIcon({ html, className: 'map-cluster', iconSize: [60, 60], iconAnchor: [30, 30] });
}
