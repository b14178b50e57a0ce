import { inject } from '@/framework/ioc';
import type { AdServerRepository } from '@/services/content/AdServerRepository';
import { Content } from '@/services/content/identifiers';
import type { AdServerRequest } from '@/services/content/records';
import { Menu } from '@/services/menu/identifiers';
import type { MenuRepository } from '@/services/menu/MenuRepository';

export const CAROUSEL: AdServerRequest = {
  place: 'main',
  zone: 'carousel_v2',
  endpointType: 'very_simple',
  addDestinationHeader: true,
};
export const ROUND_BANNERS: AdServerRequest = {
  place: 'main',
  zone: 'campaign_adservers_beforeRecommendations',
  endpointType: 'simple',
  addDestinationHeader: false,
};
export const CATEGORIES = ['main', 'menu_categorySlider'] as const;

/** Asks for what the home page shows first while the code that draws it is on its way. */
export class FirstSectionsService {
  @inject(Content.AdServerRepository) readonly gAdServerRepository!: AdServerRepository;
  @inject(Menu.MenuRepository) readonly gMenuRepository!: MenuRepository;

  /** The repositories keep the answers, for whoever asks the same a moment later. */
  expect(): void {
    const requests: Promise<unknown>[] = [
      this.gAdServerRepository.getAdserverList(CAROUSEL),
      this.gMenuRepository.getMenuForPlaceAndZone(...CATEGORIES),
      this.gAdServerRepository.getAdserverList(ROUND_BANNERS),
    ];
    for (const request of requests) request.catch(() => undefined);
  }
}
