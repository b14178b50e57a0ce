/*
 * Creates the identifiers by which the services of the product page are bound and injected. Each
 * one ties a string to the type of its service, so what is injected under it can be typed. The
 * services are imported as types only: several of them import this object themselves, and type
 * imports vanish at run time, so no circular loading arises and naming a service here doesn't pull
 * in its code.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { AccessoriesRepository } from './accessories/AccessoriesRepository';
import type { AccessoriesService } from './accessories/AccessoriesService';
import type { ChargerInfoService } from './chargers/ChargerInfoService';
import type { RecommendedChargerService } from './chargers/RecommendedChargerService';
import type { ProductDeliveryCalendarRepository } from './delivery/ProductDeliveryCalendarRepository';
import type { ProductDeliveryCalendarService } from './delivery/ProductDeliveryCalendarService';
import type { GiftCardRepository } from './giftCard/GiftCardRepository';
import type { ProductShowGiftCardService } from './giftCard/ProductShowGiftCardService';
import type { ProductShowNewGiftCardService } from './giftCard/ProductShowNewGiftCardService';
import type { ProductMenuService } from './screen/ProductMenuService';
import type { ProductPageLoader } from './screen/ProductPageLoader';
import type { PageChoicesService } from './PageChoicesService';
import type { ProductShowService } from './ProductShowService';
import type { SetsRepository } from './sets/SetsRepository';
import type { SetsService } from './sets/SetsService';
import type { WhatYouGainsService } from './WhatYouGainsService';

/**
 * The first group matches the bindings in `productPageLoader` one for one, and the second is bound
 * anew for each open page. A new service therefore needs an entry in the right group and a binding
 * in the matching place. The texts don't follow one pattern, neither in their prefix nor in the
 * sign after it, so refer to a service by its key here and don't build the text from its name.
 */
export const ProductPage = {
  AccessoriesRepository: createServiceIdentifier<AccessoriesRepository>('Product:AccessoriesRepository'),
  AccessoriesService: createServiceIdentifier<AccessoriesService>('Product.AccessoriesService'),
  ChargerInfoService: createServiceIdentifier<ChargerInfoService>('TKZ0026M01:ChargerInfoService'),
  GiftCardRepository: createServiceIdentifier<GiftCardRepository>('TKZ0026A00:GiftCardRepository'),
  ProductDeliveryCalendarRepository: createServiceIdentifier<ProductDeliveryCalendarRepository>(
    'Product:ProductDeliveryCalendarRepository',
  ),
  RecommendedChargerService: createServiceIdentifier<RecommendedChargerService>('TKZ0026A00:RecommendedChargerService'),
  SetsRepository: createServiceIdentifier<SetsRepository>('Product:SetsRepository'),

  // Each open product page has its own of these (`ProductShowScope`); elsewhere they aren't bound.
  PageChoicesService: createServiceIdentifier<PageChoicesService>('Product:PageChoicesService'),
  ProductDeliveryCalendarService: createServiceIdentifier<ProductDeliveryCalendarService>(
    'Product:ProductDeliveryCalendarService',
  ),
  ProductMenuService: createServiceIdentifier<ProductMenuService>('TKZ0026M01:ProductMenuService'),
  ProductPageLoader: createServiceIdentifier<ProductPageLoader>('Product:ProductPageLoader'),
  ProductShowGiftCardService: createServiceIdentifier<ProductShowGiftCardService>(
    'TKZ0026M01:ProductShowGiftCardService',
  ),
  ProductShowNewGiftCardService: createServiceIdentifier<ProductShowNewGiftCardService>(
    'TKZ0026M01:ProductShowNewGiftCardService',
  ),
  ProductShowService: createServiceIdentifier<ProductShowService>('Product:ProductShowService'),
  SetsService: createServiceIdentifier<SetsService>('Product:SetsService'),
  WhatYouGainsService: createServiceIdentifier<WhatYouGainsService>('TKZ0026A00:WhatYouGainsService'),
};
