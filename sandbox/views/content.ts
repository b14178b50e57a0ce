import type { Announcement, Content, Placement } from '../world';

export function pageRecord({ type, places, ...page }: Content) {
  return { ...page, type: { name: type }, places: places.map(placeRecord) };
}

export function placeRecord({ code, zones }: Placement) {
  return { code, zones: zones.map((zone) => ({ code: zone })) };
}

export function announcementRecord({ fields, ...entry }: Announcement) {
  return {
    editor_version: 1,
    gtm_name: entry.name,
    gtm_position: entry.zone,
    campaign_title: entry.name,
    ...entry,
    ...fields,
    categories: undefined,
  };
}
