import { coordinatesOf, keyOf } from '../pointShapes';
import type { AnyPoint, LatLng } from '../contract/records';

/** Pixels within which pins merge, and the zoom from which they don't. */
const RADIUS = 76;
const UNCLUSTERED_ZOOM = 14;
const TILE = 256;

export interface Area {
  north: number;
  west: number;
  south: number;
  east: number;
}

/** One marker: a point's pin, or a cluster. Its key stays the same for as long as it looks the same. */
export interface Spot extends LatLng {
  key: string;
  count: number;
  /** The pin's point; of a cluster, the first. */
  point: AnyPoint;
}

/** Around its first point. */
interface Cluster {
  first: number;
  count: number;
  latitudeSum: number;
  longitudeSum: number;
}

/**
 * Tells which markers an area of the map shows, so that a map makes a few dozen of them however many
 * points the country has. A zoom's clusters are worked out once, for all points, and so don't change
 * while the map is moved.
 */
export class PointClusters {
  private readonly fLatitudes: Float64Array;
  private readonly fLongitudes: Float64Array;
  private readonly fByZoom = new Map<number, Cluster[]>();

  constructor(private readonly fPoints: readonly AnyPoint[]) {
    this.fLatitudes = new Float64Array(fPoints.length);
    this.fLongitudes = new Float64Array(fPoints.length);
    fPoints.forEach((point, index) => {
      ({ latitude: this.fLatitudes[index], longitude: this.fLongitudes[index] } = coordinatesOf(point));
    });
  }

  spotsIn({ north, west, south, east }: Area, zoom: number): Spot[] {
    const spots: Spot[] = [];
    const add = (index: number, count: number, lat: number, lng: number) => {
      if (!(lat <= north && lat >= south && lng >= west && lng <= east)) return;
      const point = this.fPoints[index];
      spots.push({ key: count > 1 ? `${keyOf(point)}+${count}@${lat}` : keyOf(point), count, point, lat, lng });
    };
    if (zoom >= UNCLUSTERED_ZOOM) {
      this.fLatitudes.forEach((latitude, index) => add(index, 1, latitude, this.fLongitudes[index]));
    } else {
      for (const { first, count, latitudeSum, longitudeSum } of this.clustersAt(Math.round(zoom))) {
        add(first, count, latitudeSum / count, longitudeSum / count);
      }
    }
    return spots;
  }

  private clustersAt(zoom: number): Cluster[] {
    const clusters = this.fByZoom.get(zoom) ?? this.cluster(zoom);
    this.fByZoom.set(zoom, clusters);
    return clusters;
  }

  /** A point joins the first cluster that began within the radius; a grid of that size finds the candidates. */
  private cluster(zoom: number): Cluster[] {
    const cells = (TILE * 2 ** zoom) / RADIUS;
    const columns = Math.ceil(cells) + 2;
    const clusters: Cluster[] = [];
    const grid = new Map<number, (Cluster & { x: number; y: number })[]>();

    const near = (x: number, y: number, cell: number) => {
      for (let row = cell - columns; row <= cell + columns; row += columns) {
        for (let neighbour = row - 1; neighbour <= row + 1; neighbour += 1) {
          const found = grid.get(neighbour)?.find((other) => (other.x - x) ** 2 + (other.y - y) ** 2 <= 1);
          if (found) return found;
        }
      }
      return undefined;
    };

    this.fLatitudes.forEach((latitude, index) => {
      const longitude = this.fLongitudes[index];
      const x = ((longitude + 180) / 360) * cells;
      const y = (0.5 - Math.atanh(Math.sin((latitude * Math.PI) / 180)) / (2 * Math.PI)) * cells;
      const cell = Math.floor(y) * columns + Math.floor(x);
      let cluster = near(x, y, cell);
      if (!cluster) {
        cluster = { first: index, count: 0, latitudeSum: 0, longitudeSum: 0, x, y };
        clusters.push(cluster);
        grid.set(cell, [...(grid.get(cell) ?? []), cluster]);
      }
      cluster.count += 1;
      cluster.latitudeSum += latitude;
      cluster.longitudeSum += longitude;
    });
    return clusters;
  }
}
