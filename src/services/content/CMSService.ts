import { nullFor } from '@/api/answers';
import { HttpStatusCode } from '@/api/HttpStatusCode';
import type { OndrelGQLScope } from '@/api/responseScopes';
import { inject } from '@/framework/ioc';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import type { CMSRepository } from './CMSRepository';
import { Content } from './identifiers';
import type { CmsAddress, CmsPage, CmsPageRequest, CmsRequest } from './records';

/** The texts that the shop's editors keep for places inside screens. */
export class CMSService {
  @inject(Content.CMSRepository) readonly gCMSRepository!: CMSRepository;

  /** Pages that stay for the rest of the run, by place and zone. */
  private readonly fKept = new Map<string, CmsPage>();

  /** Fails when there is no such text; the screen then does without. */
  async getCmsContent(request: CmsRequest, withoutCache = false, saveToCache = false): Promise<CmsPage> {
    const kept = this.getCMSFromCache(request);
    if (kept) return kept;
    const page = withoutCache
      ? await repeatIfLost(() => this.gCMSRepository.getCMSForPlaceAndZoneWithoutCache(request))
      : await this.gCMSRepository.getCMSForPlaceAndZone(request);
    if (!page) {
      const { place, zone } = request;
      throw new Error(`CMSService.getCmsContent() - cannot find CMS for place ${place} and zone ${zone}`);
    }
    if (saveToCache) this.fKept.set(keyOf(request), page);
    return page;
  }

  /** Loads many texts with one request, for `getCMSFromCache` and `getCmsContent`. */
  async precache({ requests, scope }: { requests: CmsAddress[]; scope?: OndrelGQLScope }): Promise<void> {
    for (const page of await this.gCMSRepository.getMultipleCMSForPlaceAndZone(requests, scope)) {
      for (const { code: place, zones } of page.places ?? []) {
        // The first page of a zone is its text, as for a single read.
        const keys = zones.map(({ code: zone }) => keyOf({ place, zone })).filter((key) => !this.fKept.has(key));
        for (const key of keys) this.fKept.set(key, page);
      }
    }
  }

  getCMSFromCache(address: CmsAddress): CmsPage | null {
    return this.fKept.get(keyOf(address)) ?? null;
  }

  /** All texts of the place and zone, in the editors' order. */
  getMultiCMSByPlaceAndZone(request: CmsRequest): Promise<CmsPage[]> {
    return this.gCMSRepository.getMultiCMSByPlaceAndZone(request);
  }

  getCMSByPageId(request: CmsPageRequest): Promise<CmsPage | null> {
    return this.gCMSRepository.getPageById(request).catch(nullFor(HttpStatusCode.NOT_FOUND));
  }

  /** Null when there is none of that type. */
  async getCMSByPageType(request: { pageType: number | string; scope?: OndrelGQLScope }): Promise<CmsPage[] | null> {
    const pages = await this.gCMSRepository.getPagesByType(request);
    return pages.length > 0 ? pages : null;
  }
}

function keyOf({ place, zone }: { place: string; zone: string }): string {
  return `${place}/${zone}`;
}
