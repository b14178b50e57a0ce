/*
 * Gets announcements from the repository and makes sure that a screen can use whatever comes back.
 * Every request runs inside `attempt`, which logs a failure and gives an empty list or null
 * instead; so a caller can't tell a failure from an empty zone except by the log. The methods for
 * a listing share `forListing`, which also uses the filters of the current address. Only some
 * methods sort by the staff's order or repeat a lost request, so choose by that as well as by
 * name.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import type { AdServerRepository } from './AdServerRepository';
import { Content } from './identifiers';
import type { AdServerEndpointType, AdServerEntry, AdServerRequest, CmsPlace } from './records';

/** The announcements for a zone of a screen. Never fails: without them the screen shows the rest. */
export class AdServerService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Content.AdServerRepository) readonly gAdserverRepository!: AdServerRepository;

  /** In the order that the shop's staff gave them. A page that stands asks for them only once. */
  getAdserverList(request: AdServerRequest): Promise<AdServerEntry[]> {
    // The sorting comes after the repeats, on the answer that finally arrived.
    return this.attempt('getAdserverList', 'Cannot load Adservers', [], () =>
      repeatIfLost(() => this.gAdserverRepository.getAdserverList(request)).then(inOrder),
    );
  }

  /** The advertisements of a zone, for whoever has nothing but its place and name. */
  getAdserver(
    place: CmsPlace,
    zone: string,
    addDestinationHeader = false,
    endpointType?: AdServerEndpointType,
  ): Promise<AdServerEntry[]> {
    const request = { place, zone, addDestinationHeader, endpointType };
    // Unlike `getAdserverList` this does not repeat a lost request, and it logs a failure as an
    // error and not as a warning. An undefined `endpointType` falls back to "list" in the
    // repository.
    const load = () => this.gAdserverRepository.getAdserverList(request).then(inOrder);
    return this.attempt('getAll', 'Cannot get Adserver', [], load, 'error');
  }

  getAdserversByPosId(place: CmsPlace, zone: string, posId: number): Promise<AdServerEntry[]> {
    return this.getAdserverList({ place, zone, posId });
  }

  /** Each by a request of its own, for a zone whose announcements are too large for one. */
  getAdserverListChunked(request: AdServerRequest): Promise<AdServerEntry[]> {
    return this.attempt('getAdserverListChunked', 'Cannot load Adservers', [], async () => {
      const ids = await this.gAdserverRepository.getAdserverIds(request);
      // Keeps the order of the ids and does not sort by `order`. Ids 5, 8, 9 with nothing under 8
      // give 5 and 9; but if the request for 8 fails, `Promise.all` rejects and the result is an
      // empty list.
      const entries = await Promise.all(ids.map((id) => this.gAdserverRepository.getAdserverById(id)));
      return entries.filter((entry) => entry !== null);
    });
  }

  getAdserverContent(id: number, addDestinationHeader = false): Promise<string | null> {
    // The answer is a record keyed by id, so for 42 the text stands under 42. Where that key is
    // missing this gives undefined, which `attempt` turns into null.
    const load = async () => (await this.gAdserverRepository.getAdserverContent(id, addDestinationHeader))[id];
    return this.attempt<string | null>('getAdserverContent', 'Cannot get adserver content', null, load, 'error');
  }

  getAdserverForKeyword(request: AdServerRequest, keyword: string): Promise<AdServerEntry[]> {
    return this.attempt('getAdserverForKeyword', 'Cannot load Adserver', [], () =>
      this.gAdserverRepository.getAdserverForKeyword(request, keyword),
    );
  }

  /** Without their content, in the platform's order. */
  getAdserversMeta(request: AdServerRequest): Promise<AdServerEntry[]> {
    // "simple" is spread in last and replaces any `endpointType` of the caller.
    return this.attempt('getAdserversMeta', 'Cannot load Adservers', [], () =>
      this.gAdserverRepository.getAdserverList({ ...request, endpointType: 'simple' }),
    );
  }

  /**
   * The category goes out as the only menu item, in place of the request's own `menuItems`, and
   * the entries stay in the platform's order.
   */
  getAdserverForCategory(request: AdServerRequest, categoryId: number): Promise<AdServerEntry[]> {
    const load = () => this.gAdserverRepository.getAdserverForCategory(request, categoryId);
    return this.attempt('getAdserverForCategory', 'Cannot get Adserver', [], load, 'error');
  }

  getAdserverForSearch(request: AdServerRequest, phrase: string): Promise<AdServerEntry[]> {
    return this.attempt('getAdserverForSearch', 'Cannot load Adserver', [], () =>
      this.gAdserverRepository.getAdserverForSearch(request, phrase),
    );
  }

  /** A page that stands asks for its part only once. */
  getAdserverById(id: number): Promise<AdServerEntry | null> {
    // Null means either that there is no such announcement or that loading failed; only the second
    // leaves a warning.
    return this.attempt('getAdserverById', 'Cannot load Adserver', null, () =>
      repeatIfLost(() => this.gAdserverRepository.getAdserverById(id)),
    );
  }

  // The places of a listing. They differ in how much of each announcement they need.

  getAdserverForFilters(request: AdServerRequest): Promise<AdServerEntry[]> {
    return this.forListing('getAdserverForFilters', 'Cannot get Adserver', 'list', request);
  }

  getAdserverSimpleForFilters(request: AdServerRequest): Promise<AdServerEntry[]> {
    return this.forListing('getAdserverSimpleForFilters', 'Cannot get simplified Adserver', 'simple', request);
  }

  getAdserverVerySimpleForFilters(request: AdServerRequest): Promise<AdServerEntry[]> {
    return this.forListing(
      'getAdserverVerySimpleForFilters',
      'Cannot get very simplified Adserver',
      'very_simple',
      request,
    );
  }

  getAdserverForRightFloatElement(request: AdServerRequest): Promise<AdServerEntry[]> {
    return this.forListing(
      'getAdserverForRightFloatElement',
      'Cannot get Right Float Element Adserver',
      'very_simple',
      request,
    );
  }

  /**
   * Differs from the method above only in asking for full entries; both send a `categoryId` as
   * menu item. Their log messages are the same, so the operation's name tells them apart.
   */
  getAdserverForRightFloatElementWithMenuItems(request: AdServerRequest): Promise<AdServerEntry[]> {
    return this.forListing(
      'getAdserverForRightFloatElementWithMenuItems',
      'Cannot get Right Float Element Adserver',
      'list',
      request,
    );
  }

  getAdserverForBanner(request: AdServerRequest): Promise<AdServerEntry[]> {
    return this.forListing('getAdserverForBanner', 'Cannot get Banner Adserver', 'simple', request);
  }

  getAdserverForLogo(request: AdServerRequest): Promise<AdServerEntry[]> {
    return this.forListing('getAdserverForLogo', 'Cannot get Logo Adserver', 'simple', request);
  }

  getAdserverForBackgroundParallax(request: AdServerRequest): Promise<AdServerEntry[]> {
    return this.forListing(
      'getAdserverForBackgroundParallax',
      'Cannot get Background Parallax Adserver',
      'list',
      request,
    );
  }

  /**
   * Sorted by the staff's order, as `getAdserverForBanners` is; the other listing methods keep the
   * platform's order.
   */
  getAdserverForMiniBanners(request: AdServerRequest): Promise<AdServerEntry[]> {
    return this.forListing('getAdserverForMiniBanners', 'Cannot get Mini Banners Adserver', 'simple', request, inOrder);
  }

  getAdserverForCallUs(request: AdServerRequest): Promise<AdServerEntry[]> {
    return this.forListing('getAdserverForCallUs', 'Cannot get Call Us Adserver', 'list', request);
  }

  getAdserverForBanners(request: AdServerRequest): Promise<AdServerEntry[]> {
    return this.forListing('getAdserverForBanners', 'Cannot get Banners Adserver', 'simple', request, inOrder);
  }

  /**
   * `endpointType` is the method's choice and overrides that of the request. Without `arrange` the
   * entries stay as they came.
   */
  private forListing(
    operation: string,
    message: string,
    endpointType: AdServerEndpointType,
    request: AdServerRequest,
    arrange = (entries: AdServerEntry[]) => entries,
  ) {
    // Arranging is part of `load`, so an error there is also caught and logged by `attempt`.
    const load = () => this.gAdserverRepository.getAdserverData({ ...request, endpointType }).then(arrange);
    return this.attempt(operation, message, [], load, 'error');
  }

  /**
   * Takes the request as a function, so that even an error thrown before there is a promise is
   * caught here. `nothing` must be something the caller can show as it is, since it stands for
   * both a failure and a missing answer.
   */
  private async attempt<T>(
    operation: string,
    message: string,
    nothing: T,
    request: () => Promise<T>,
    level: 'warn' | 'error' = 'warn',
  ): Promise<T> {
    try {
      // The await has to stay inside the try, or a rejection would pass the catch by. `??`
      // replaces only null and undefined: an empty string or an empty list is returned as it is.
      return (await request()) ?? nothing;
    } catch (error) {
      this.gLogger[level](`AdserverService:${operation}`, message, error);
      return nothing;
    }
  }
}

/**
 * Copies first, because `sort` works in place and would reorder the array that the repository
 * handed out. Orders 30, 10, 20 come back as 10, 20, 30; entries with equal orders keep the
 * platform's sequence.
 */
function inOrder(entries: AdServerEntry[]): AdServerEntry[] {
  return [...entries].sort((one, other) => one.order - other.order);
}
