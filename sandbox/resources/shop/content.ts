/*
 * Serves editorial pages and announcements from the world, in several shapes that share two
 * searches. Pages are found by place, zone, type and short link. Announcements are found by their
 * slot and, where they are bound to categories, by the menu items the caller names. The list
 * routes differ only in how much of each entry they pass on.
 */
import { found } from '../../http';
import type { Call, Routes } from '../../http';
import { catalogueOf } from '../../model/catalogue/catalogue';
import { isWanted, standsAt } from '../../model/catalogue/placements';
import { list, number, optional, text } from '../../shapes';
import { announcementRecord, pageRecord } from '../../views/content';
import type { Announcement, Content } from '../../world';

/** The pages and snippets of the content management, and the announcements of the ad server. */
export function content({ get }: Routes): void {
  // Both names lead to the same records, so a page looks the same whichever the caller uses.
  for (const resource of ['pages', 'simple-pages']) {
    get(resource, (call) => findPages(call).map(pageRecord));
    get(`${resource}/:id`, ({ world, params }) => pageRecord(found(world.contents, params.id)));
  }

  get('announcements/list', (call) => findAnnouncements(call).map(announcementRecord));
  get('announcements/very_simple/list', (call) => findAnnouncements(call).map(announcementRecord));
  // Without the content: whoever asks for these loads an entry whole when it comes into view.
  get('announcements/simple/list', (call) =>
    findAnnouncements(call).map((entry) => ({ ...announcementRecord(entry), content: undefined })),
  );
  get('announcements/ids', (call) => findAnnouncements(call).map(({ id }) => id));
  get('announcements/content/:id', ({ world, params }) => {
    const announcement = found(world.announcements, params.id);
    // The content is keyed by the announcement's own id.
    return { [announcement.id]: announcement.content };
  });
  get('announcements/:id', ({ world, params }) => [announcementRecord(found(world.announcements, params.id))]);
}

function findPages(call: Call): Content[] {
  const wanted = call.filter({
    places: optional(list(text)),
    zones: optional(list(text)),
    type: optional(text),
    shortlink: optional(text),
  });
  return Object.values(call.world.contents).filter(
    ({ places, type, link }) =>
      standsAt(places, wanted) && isWanted(wanted.type, [type]) && isWanted(wanted.shortlink, [link]),
  );
}

function findAnnouncements(call: Call): Announcement[] {
  const { place, zone, zones, menuItems } = call.filter({
    place: text,
    zone: optional(text),
    zones: optional(list(text)),
    menuItems: optional(list(number)),
  });
  const { pathTo } = catalogueOf(call.world);
  // Each menu item is widened to its whole path: if 7 lies under 3 and 3 under 1, the path is 1,
  // 3, 7, and an announcement for category 3 also appears in 7.
  const path = menuItems?.flatMap((id) => pathTo(id).map((category) => category.id));
  // `zone` wins over `zones`. An entry without categories fits everywhere in its slot; one with
  // categories stays out if the caller names no menu items, since there is then no path to
  // compare.
  const matching = Object.values(call.world.announcements).filter(
    (entry) =>
      entry.place === place &&
      isWanted(zone ?? zones, [entry.zone]) &&
      (!entry.categories || entry.categories.some((id) => path?.includes(id))),
  );
  // `filter` has made a new array, so sorting leaves the world as it is. Sorting comes before
  // paging, or each page would be ordered only within itself.
  return call.page(matching.sort((a, b) => a.order - b.order));
}
