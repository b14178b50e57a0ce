/*
 * Binds the services that hold one product page's state, or act on it, into the container it is
 * given. The loader fills the page's product service and the menu reads it, so these belong
 * together in one container. Services that the classes inject but that aren't bound in these
 * lines, such as the sets' repository, have to be bound elsewhere.
 */
import type { Container } from '@/framework/ioc';
import { BreadcrumbsService } from '@/services/content/BreadcrumbsService';
import { Content } from '@/services/content/identifiers';
import { bindPageOpinions } from '@/services/opinions/bindPageOpinions';
import { bindPageServices } from '@/services/productServices/bindPageServices';
import { Warranties } from '@/services/warranties/identifiers';
import { WarrantiesService } from '@/services/warranties/WarrantiesService';
import { ProductDeliveryCalendarService } from '../delivery/ProductDeliveryCalendarService';
import { ProductShowGiftCardService } from '../giftCard/ProductShowGiftCardService';
import { ProductShowNewGiftCardService } from '../giftCard/ProductShowNewGiftCardService';
import { ProductPage } from '../identifiers';
import { PageChoicesService } from '../PageChoicesService';
import { ProductMenuService } from './ProductMenuService';
import { ProductPageLoader } from './ProductPageLoader';
import { ProductShowService } from '../ProductShowService';
import { SetsService } from '../sets/SetsService';
import { WhatYouGainsService } from '../WhatYouGainsService';

/** What each open product page has of its own, so that pages on top of each other share no choice. */
export function ProductShowScope(container: Container): void {
  container.bind(ProductPage.ProductShowService, ProductShowService);
  container.bind(ProductPage.ProductPageLoader, ProductPageLoader);
  container.bind(ProductPage.PageChoicesService, PageChoicesService);
  container.bind(ProductPage.ProductMenuService, ProductMenuService);
  container.bind(ProductPage.ProductDeliveryCalendarService, ProductDeliveryCalendarService);
  // The loader lets the pattern chosen here decide which product it loads. If pages shared this
  // service, a choice made on one could load its gift card on another.
  container.bind(ProductPage.ProductShowGiftCardService, ProductShowGiftCardService);
  container.bind(ProductPage.ProductShowNewGiftCardService, ProductShowNewGiftCardService);
  container.bind(ProductPage.SetsService, SetsService);
  container.bind(ProductPage.WhatYouGainsService, WhatYouGainsService);
  container.bind(Content.BreadcrumbsService, BreadcrumbsService);
  // Keeps a current offer, which the loader sets. With one instance for all pages, a page opened
  // on top would replace the offer of the page beneath.
  container.bind(Warranties.WarrantiesService, WarrantiesService);
  bindPageServices(container);
  bindPageOpinions(container);
}
