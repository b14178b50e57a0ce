import { SERVICES } from '../model/services';
import type { Offer, World } from '../world';

/** The services that go with offers, and the groups of which only one can be taken. */
export function servicesRecord(world: World, offers: Offer[], types?: string[]) {
  const fitting = SERVICES.map((service) => ({
    service,
    offerIds: offers.filter(({ product_id }) => service.fits(world.products[product_id])).map(({ id }) => id),
  })).filter(({ service, offerIds }) => offerIds.length > 0 && (types?.includes(service.type) ?? true));

  const groups = new Set(fitting.flatMap(({ service }) => service.group ?? []));
  return {
    configuration_groups: [...groups].map((name) => ({
      name,
      service_ids: fitting.filter(({ service }) => service.group === name).map(({ service }) => service.id),
    })),
    advantages: null,
    services: fitting.map(({ service, offerIds }) => ({
      id: service.id,
      name: service.name,
      type: service.type,
      erp_index: service.code,
      price_gross: service.price,
      related_offer_ids: offerIds,
      data: {
        front_parameters: {
          highlighted: service.isHighlighted ?? false,
          short_description: service.short,
          long_description: service.long ?? '',
          icon: `/media/cache/filemanager_original/categories/${service.outline}.svg`,
          group_type: service.kind,
          gtm_event_code: service.code,
        },
        promotions: [],
      },
    })),
  };
}
