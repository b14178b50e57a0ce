/*
 * Puts three carrier services behind one common shape, so that code holding a `PointSource` can
 * list, load and save points without knowing the carrier. A caller picks a factory from
 * `CARRIER_KINDS` by kind and calls it with the `Carriers`. What comes back is a set of thin
 * closures over one service, which goes on owning the state. The transport code and the network
 * flag are those of the moment the factory runs.
 */
import type { DeliveryService } from '../carriers/DeliveryService';
import type { DpdService } from '../carriers/DpdService';
import type { PosInpostService } from '../carriers/PosInpostService';
import type { CarrierPoint, Coordinates, DeliveryPickupPoint, DpdPoint, InpostPoint } from '../contract/records';

/** The services of the carriers, and the transport that a modal is open for. */
export interface Carriers {
  readonly gPosInpostService: PosInpostService;
  readonly gDPDService: DpdService;
  readonly gDeliveryService: DeliveryService;
  readonly transportCode: string | null;
  readonly isZabka: boolean;
}

/** One carrier's service, as a modal uses it. Failures reach the caller. */
export interface PointSource<P extends CarrierPoint> {
  lists: { readonly points: readonly P[]; readonly allPoints: readonly P[] };
  /** Holds the own cart's point. */
  service: {
    readonly state: { isBusy: boolean; isLoading: boolean };
    readonly selectedPoint: P | null;
    setPoint(point: P): Promise<void>;
    clearSelectedPoint(): void;
  };
  /** Turns the service to the modal's transport. */
  prepare?(): void;
  loadAll(): Promise<void>;
  loadAround(place: Coordinates, radius: number): Promise<void>;
  loadAroundDevice(): Promise<unknown>;
}

export interface CarrierPoints {
  inpost: InpostPoint;
  dpd: DpdPoint;
  pickupPoint: DeliveryPickupPoint;
}

export type CarrierKind = keyof CarrierPoints;

/**
 * The mapped type ties each factory to its own point type, and a kind added to `CarrierPoints`
 * won't compile until it has a factory here.
 */
export const CARRIER_KINDS: { [K in CarrierKind]: (carriers: Carriers) => PointSource<CarrierPoints[K]> } = {
  inpost: ({ gPosInpostService: service }) => ({
    service,
    lists: service.state,
    loadAll: () => service.loadPoints(),
    loadAround: ({ latitude, longitude }, radius) => service.findForCurrentMapPosition(latitude, longitude, radius),
    loadAroundDevice: () => service.findNearest(),
  }),

  dpd: ({ gDPDService: service, isZabka }) => ({
    service,
    lists: service.state,
    prepare: () => service.useNetwork(isZabka),
    loadAll: () => service.loadPoints(isZabka),
    loadAround: ({ latitude, longitude }, radius) =>
      service.findForCurrentMapPosition(latitude, longitude, radius, isZabka),
    loadAroundDevice: () => service.findNearest(true, true),
  }),

  pickupPoint: ({ gDeliveryService: service, transportCode }) => ({
    service,
    lists: service.currentDeliveryState,
    // `loadAll` passes no transport, so this assignment is where the service learns of it.
    prepare: () => (service.state.activePickupContext = transportCode),
    loadAll: () => service.loadPoints(),
    // This service takes the place as one text, latitude first: 52.2 and 21 become "52.2, 21".
    loadAround: ({ latitude, longitude }, radius) => service.loadPointsForLocation(`${latitude}, ${longitude}`, radius),
    loadAroundDevice: () => service.findNearest(true, true),
  }),
};
