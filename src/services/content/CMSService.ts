import type { OndrelGQLScope } from '@/api/responseScopes';
import { inject } from '@/framework/ioc';
import type { CMSRepository } from './CMSRepository';
import { Content } from './identifiers';
import type { CmsAddress, CmsPage, CmsRequest } from './records';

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
      ? await this.gCMSRepository.getCMSForPlaceAndZoneWithoutCache(request)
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
        for (const { code: zone } of zones) this.fKept.set(keyOf({ place, zone }), page);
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
}

function keyOf({ place, zone }: { place: string; zone: string }): string {
  return `${place}/${zone}`;
}
