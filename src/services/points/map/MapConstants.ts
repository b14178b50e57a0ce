export const ComponentType = { HERE: 'HereMap', OSM: 'OpenStreetMap' } as const;

export const SupportedType = { HERE: 'here', OSM: 'osm' } as const;

export const ResetFeatureType = { POINT: 'point' } as const;

export enum DefaultMapValues {
  MINIMAL_ZOOM = 8,
  POINTS_LIMIT = 500,
}

export enum DistanceType {
  MAXIMUM_RADIUS = 50,
}

/** How close a map comes to what it was asked to show. */
export const MapZoom = { STORES_OF_TOWN: 12, POINTS_OF_DISTRICT: 13, PLACE: 15, POINT: 16 } as const;
